// The lucky turntable: a wheel that turns once or ten times, boxes for the turns, and who has won what.
#pragma once

#include "logic/turntable.h"
#include "network/wait.h"
#include "ui/window.h"

class CPanelTurntable : public Window {
 public:
  /// What a single turn has won shows when the arrow stands still: then the window keeps it until that.
  /// False while no such turn goes on.
  bool KeepRewards(const Items& rewards);
  /// Somebody has won something: it runs over the strip.
  void AddShowNotices(const TurntableWin& win);

  void OnOpen(Ref) override;
  void OnReopen() override {}
  void Draw() override;
  void OnClose() override { ShowKept(); }
  void OnClickClose() override;
  bool CanLeave() const override { return !turning; }
  void Update(double) override;
  void SecondUpdate(double) override;

  void OnTurnOnce() { Turn(1); }
  void OnTurnTenTimes() { Turn(10); }
  /// Opens a box, or shows what is in it.
  void UpdatePrizePanel(int box);
  void OnHidePrizePanel();
  void RefreshLog();
  void OnHideLog();
  CALLS(CPanelTurntable, OnTurnOnce, OnTurnTenTimes, UpdatePrizePanel, OnHidePrizePanel, RefreshLog,
        OnHideLog)

 private:
  void ShowWheel();
  void Turn(int times);
  void OnTurnDone(int cell);
  void ShowKept();
  void ShowNotices();

  Wait turning, claiming;
  bool isTurningOnce = false;
  std::vector<TurntableWin> notices;
  std::size_t nextNotice = 0;
};

inline CPanelTurntable g_TurntablePanel;
