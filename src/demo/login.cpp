// The account service of ./play: the servers, and on which the player has been.
#include "demo/server.h"

namespace Demo {

std::string ServerList() {
  const std::string account = ScriptHelp::GetServerConfig("Account");
  const JsonValue saved = SavedAccount(account);
  boost::json::array last;
  if (const std::string name = Json(saved)["player"]["nickname"].Text(); !name.empty())
    last.push_back({{"id", "101"}, {"roleName", name}});
  return Dump({{"list",
                {{{"id", "101"}, {"name", "风起之地"}, {"status", 2}},
                 {{"id", "102"}, {"name", "星火平原"}, {"status", 3}, {"isnew", 1}},
                 {{"id", "103"}, {"name", "钢铁都市"}, {"status", 4}},
                 {{"id", "12"}, {"name", "旧日港湾"}, {"status", 1}}}},
               {"last", last},
               {"recommond", {"102", "101"}}});
}

}  // namespace Demo
