// What the game gives to who comes, and what goes on now: three pages of tabs. A tab whose event is over goes, and
// the player reads that when it was the one that he looked at.
#pragma once

#include "data/template/welfaretemplate.h"
#include "ui/window.h"

class CWelfarePanel : public Window {
 public:
  /// Shows a tab, or the first one where there is none of that kind.
  void OpenWelfareByType(int type, int page);
  /// The tab that shows; nullptr while there is none.
  const WelfareTemplate* Chosen() const { return chosen; }

  void OnOpen(Ref) override;
  void OnReopen() override;
  void Draw() override;
  void OnClose() override;
  void Update(double now) override;
  void SecondUpdate(double now) override;
  void OnTab();
  CALLS(CWelfarePanel, OpenWelfareByType, OnTab)

 private:
  void Choose(int type);

  int interface = 1;  ///< 1 welfare, 2 events, 3 holidays
  int wanted = 0;     ///< the kind of tab that is to show, 0 for the first
  const WelfareTemplate* chosen = nullptr;
  bool isOver = false;  ///< the player is being told so
};

inline CWelfarePanel g_WelfarePanel;
