// The account service of ./play: the servers, and on which of them the player has a role.
#include "demo/server.h"

namespace Demo {

std::string ServerList() {
  const boost::json::array servers = {{{"id", "101"}, {"name", "风起之地"}, {"status", 2}},
                                      {{"id", "102"}, {"name", "星火平原"}, {"status", 3}, {"isnew", 1}},
                                      {{"id", "103"}, {"name", "钢铁都市"}, {"status", 4}},
                                      {{"id", "12"}, {"name", "旧日港湾"}, {"status", 1}}};
  boost::json::array played;
  for (const JsonValue& server : servers) {
    const Json id = Json(server)["id"];
    const JsonValue saved = SavedAccount(ScriptHelp::GetServerConfig("Account"), id.Int());
    if (const std::string name = Json(saved)["player"]["nickname"].Text(); !name.empty())
      played.push_back({{"id", id.Text()}, {"roleName", name}});
  }
  return Dump({{"list", servers}, {"last", played}, {"recommond", {"102", "101"}}});
}

}  // namespace Demo
