// A page of the welfare window, which shows what some of its tabs are about. Its layout names the window; this
// tells the tabs, and the position at which the window has it:
//
//   const WelfarePage kPage(1, "LevelGiftPage", {WELF_TYPE::Lv});
//
// A page that serves several tabs asks the window which one is chosen: `g_WelfarePanel.Chosen()`.
#pragma once

#include <string>
#include <vector>

#include "host/object.h"
#include "logic/welfaretabs.h"

struct WelfarePage {
  WelfarePage(int position, std::string layout, std::vector<int> tabs);
  WelfarePage(const WelfarePage&) = delete;

  int position;
  std::string layout;
  std::vector<int> tabs;

  static const std::vector<const WelfarePage*>& All();
  static std::string Of(int tab);  ///< the layout that shows it
};

/// Counts down in a label of the page until an event is over, which is an ActivityType.
void ShowEventEnd(Ref label, int event, int contest = 0);
