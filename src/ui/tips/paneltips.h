// The tips window: tells about what the player presses, beside it.
#pragma once

#include "ui/tips/tips.h"
#include "ui/window.h"

class CPanelTips : public Window {
 public:
  /// Shows tips, several beside each other. What showed before waits below until they are closed; with
  /// `clear` it is gone.
  void ShowTips(std::vector<Tip> tips, bool clear = false);
  void ShowNormalTips(Tip tip) { ShowTips({std::move(tip)}, true); }
  /// Tells about an item of any kind, by its entry.
  void ShowItemTips(Id item);
  /// A line of plain text, below those that show already.
  void ShowSimpleTips(std::string line) { ShowTips({TipsCommonPanel{std::move(line)}}); }
  void HideTips() { UIUtility::HidePanel("TipsPanel"); }

  void OnOpen(Ref wnd) override;
  void OnClose() override { shown.clear(), request.clear(); }
  void OnClickClose() override;  ///< the last one closes, the one before it shows again
  void Update(double) override {
    if (!opener) HideTips();
  }
  CALLS(CPanelTips, ShowSimpleTips, HideTips, OnClickClose)

 private:
  std::vector<Tip> request;
  bool clears = false;     // what shows makes room for it
  std::vector<Ref> shown;  // a part of the window for each, the oldest first
  Ref opener;              // the window in which the player has pressed something
};

inline CPanelTips g_PanelTips;

/// For call texts: tells about something with an id, as `ShowTips("TipsInfoPanel",3)`. Of equipment and
/// skills it is the entry in the table. Without a kind there is nothing to tell. "Missing" leads to where so
/// many of an item are earned; of a hero's card those count who are free, `except` the one who is raised.
void ShowTips(std::string kind, Id id, std::int64_t needed = 0, Id except = 0);
CALLABLE_FUNCTION(ShowTips);

/// A label with a link was tapped. Links lead to the keywords of the game's rules.
void GLCheckLabelLink();
CALLABLE_FUNCTION(GLCheckLabelLink);
