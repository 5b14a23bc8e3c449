// Somebody says a few lines, one after the other, while the game goes on.
#pragma once

#include "ui/window.h"

class CPanelGuideTalk : public Window {
 public:
  struct Line {
    std::string icon;  ///< who says it
    std::string info;  ///< "%name" stands for the player
  };
  /// Before the window is opened.
  void SetTalkList(std::vector<Line> list);

  void OnOpen(Ref) override { ShowNext(); }

 private:
  void ShowNext();

  std::vector<Line> talk;
  std::size_t showIndex = 0;
};

inline CPanelGuideTalk g_PanelGuideTalk;
