#include "ui/login/panellogin.h"

#include <algorithm>

#include "data/gamemessage.h"
#include "lib/clock.h"
#include "lib/text.h"
#include "ui/lists.h"

namespace {

enum Control { Chooser, Servers, Tabs, Full = 4, Busy, Smooth, Closed };  ///< the last four hold pictures
enum RowControl { Name, StatePicture = 2, New };

enum Tab { Last = 1, Recommended, FirstGroup };

/// How a server's name looks, by its status.
struct State {
  Color color;
  const char* markup;
  int texture;  ///< position of the control that holds its picture
};
constexpr State kStates[] = {
    {{1, 1, 1, 1}, "[ffffff]", Closed},          {{0.65, 0.75, 0.67, 1}, "[a5bfaa]", Closed},
    {{0.13, 0.88, 0.30, 1}, "[21e04c]", Smooth}, {{1, 0.72, 0.12, 1}, "[ffb71e]", Busy},
    {{1, 0.13, 0.15, 1}, "[ff2126]", Full},
};
const State& StateOf(int status) { return kStates[status >= 0 && status <= 4 ? status : 0]; }

/// Groups for a document that names none.
const JsonValue kDefaultTabs = {{{"idStart", 101}, {"idEnd", 300}}, {{"idStart", 1}, {"idEnd", 100}}};

}  // namespace

void CPanelLogin::OnOpen(Ref) {
  if (!serverList.is_null()) ShowTabs();
}

/// The host knows which one he has chosen, perhaps long ago.
void CPanelLogin::Draw() {
  const JsonValue chosen = ScriptHelp::GetConfigJson("GetCurrentServerText");
  auto known = byId.find(ScriptHelp::GetServerConfig("ServerID"));
  m_wnd["Server"]->text = Json(chosen)["name"]  ? Json(chosen)["name"].Text()
                          : known != byId.end() ? known->second["name"].Text()
                                                : "";
}

bool CPanelLogin::OnClickServerRefresh(bool silent) {
  if (!m_wnd) return false;
  if (!silent && Time.realTime < buttonRests) {
    Tell("ui_login_server_fresh_wait");
  } else if (Time.realTime < hostRests) {
    Tell("ui_login_server_freshing");
  } else {
    Rest(8);
    RequestServerList(silent);
    m_wnd[Chooser]->active = true;
  }
  return true;
}

void CPanelLogin::Rest(double seconds) {
  hostRests = Time.realTime + seconds;
  buttonRests = hostRests + 2;
}

void CPanelLogin::RequestServerList(bool silent) {
  using ScriptHelp::GetServerConfig;
  JsonValue config = ScriptHelp::GetConfigJson("GetGameConfigText");
  std::string address = Json(config)["serverList"].Text();
  if (!IsWebAddress(address)) return;
  address += "?id=-1&" + GetServerConfig("urlConfigParam") + "&" + GetServerConfig("GetAccountUrlParam");
  ScriptHelp::DoRequestServer(
      address, [this, silent](std::string_view document) { ShowServerList(document, silent); });
}

void CPanelLogin::ShowServerList(std::string_view document, bool silent) {
  Rest(0);
  if (document.empty()) return;
  std::string reason;
  std::optional<JsonValue> value = ParseJson(document, &reason);
  if (!value) {
    Tell("ui_login_server_fresh_fail");
    return logerror("server list: " + reason);
  }
  if (Json(*value).Size() == 0 || !value->is_object()) return;

  serverList = std::move(*value);
  if (auto* list = serverList.as_object().if_contains("list"); list && list->is_array())
    std::ranges::stable_sort(list->as_array(), {},
                             [](const JsonValue& server) { return Json(server)["id"].Int(); });
  serverList.as_object().emplace("tab", kDefaultTabs);
  byId.clear();
  Json(serverList)["list"].ForEach([&](std::string_view, Json server) {
    if (server["id"]) byId.emplace(server["id"].Text(), server);
  });

  ShowTabs();
  DrawWindows();
  if (!silent) Tell("ui_login_server_fresh_success");
}

void CPanelLogin::ShowTabs() {
  std::vector<std::string> titles = {GameMessage("ui_login_last"), GameMessage("ui_login_recommond")};
  Json(serverList)["tab"].ForEach([&](std::string_view, Json group) {
    titles.push_back(group["title"]
                         ? group["title"].Text()
                         : GameMessage("ui_login_tab_title", group["idStart"].Int(), group["idEnd"].Int()));
  });
  Fill(m_wnd[Tabs], titles, [](Ref row, const std::string& title) { row[Name]->text = title; });
  ShowTab(Json(serverList)["last"].Size() > 0 ? Last : Recommended);
}

void CPanelLogin::ShowTab(int tab) {
  Json document = serverList;
  std::vector<JsonValue> rows;
  auto add = [&](std::string_view, Json id) {
    auto server = byId.find(id.Text());
    if (server != byId.end()) rows.push_back(server->second.Copy());
    return server != byId.end();
  };
  if (tab == Last) {
    document["last"].ForEach([&](std::string_view, Json played) {
      if (!add({}, played["id"])) return;
      auto& row = rows.back().as_object();
      played.ForEach([&](std::string_view key, Json value) { row.insert_or_assign(key, value.Copy()); });
    });
  } else if (tab == Recommended) {
    document["recommond"].ForEach(add);
  } else if (Json group = document["tab"][tab - FirstGroup]; group["ids"]) {
    group["ids"].ForEach(add);
  } else {
    document["list"].ForEach([&](std::string_view, Json server) {
      std::int64_t id = server["id"].Int();
      if (id >= group["idStart"].Int() && id <= group["idEnd"].Int()) rows.push_back(server.Copy());
    });
  }
  Choose(m_wnd[Tabs], tab - 1);
  Fill(m_wnd[Servers], rows, [this, isLast = tab == Last](Ref row, const JsonValue& record) {
    auto server = Json(record).As<ServerRecord>();
    const State& state = StateOf(server.status);
    bool played = isLast && !server.roleName.empty();
    row[Name]->text = played
                          ? GameMessage("ui_login_last_server", state.markup + server.name, server.roleName)
                          : server.name;
    row[Name]->color = played ? Color(1) : state.color;
    row[StatePicture]->texture = m_wnd[state.texture]->texture;
    row[New]->active = server.isnew == 1;
  });
  ScrollTo(m_wnd[Servers], 0);
}

void CPanelLogin::OnClickServerTab() { ShowTab(ScriptHelp::LastCtrl->RowIndex() + 1); }

void CPanelLogin::OnClickServerItem() {
  auto server = Tapped<JsonValue>();
  if (!server) return;
  ScriptHelp::GetServerConfig("SetCurrentServer", Dump(*server), "true");
  CloseChooser();
  Draw();
}

void CPanelLogin::CloseChooser() { m_wnd[Chooser]->active = false; }
