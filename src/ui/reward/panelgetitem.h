// What the player has just received, up to six cards a page. Who gives some calls ShowRewards().
#pragma once

#include "lib/json.h"
#include "ui/window.h"

class CPanelGetItem : public Window {
 public:
  /// What stands above the rewards. The fight for the world boss has several ends.
  enum Type {
    Normal = 1,
    WorldBattle,
    WorldBattle2,
    WorldBattleMimeWin,
    WorldBattleMimeLose,
    WorldBattleMimeTie,
    SmathEggTips
  };
  /// Opens it with a headline. Some tell a number: the place in the fight, or how many times the reward
  /// counts.
  void OpenWithType(Type type, int number = 0, const Items& rewards = {});

  void OnOpen(Ref wnd) override;
  void OnReopen() override {}  ///< what has come meanwhile is on the next page
  void OnClose() override;
  void OnConfirm();  ///< the next page; closes after the last one
  CALLS(CPanelGetItem, OnConfirm)

 private:
  void ShowHeadline();

  Type openType = Normal;
  int number = 0;
};

inline CPanelGetItem g_PanelGetItem;
