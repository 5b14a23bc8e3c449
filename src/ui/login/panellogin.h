// The login window's server chooser: groups of servers as tabs, the servers of the chosen group below.
#pragma once

#include "ui/window.h"

/// A server as the list's document describes it. Further keys go back to the host untouched.
struct ServerRecord {
  std::string id;
  std::string name;
  int status;  ///< 0 to 4, busier with every step
  int isnew;
  std::string roleName;  ///< of the account's role there, on servers where it played last
};

class CPanelLogin : public Window {
 public:
  void OnOpen(Ref) override;
  void Draw() override;

  /// Fetches the list again, unless that was done a moment ago; false while there is no window to show it in.
  bool OnClickServerRefresh(bool silent);

  void OnClickServerTab();
  void OnClickServerItem();
  void CloseChooser();
  CALLS(CPanelLogin, OnClickServerRefresh, OnClickServerTab, OnClickServerItem, CloseChooser)

 private:
  void Rest(double seconds);
  void RequestServerList(bool silent);
  void ShowServerList(std::string_view document, bool silent);
  void ShowTabs();
  void ShowTab(int tab);

  JsonValue serverList;              ///< the document, none until the first one has come
  std::map<std::string, Json> byId;  ///< its servers
  /// Real time up to which the host and the player's button may not ask again.
  double hostRests = 0, buttonRests = 0;
};

inline CPanelLogin g_PanelLogin;
