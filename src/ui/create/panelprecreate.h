// The story that a new player reads before the first battle: one text a tap.
#pragma once

#include "ui/window.h"

class CPanelPreCreate : public Window {
 public:
  /// Tells the story from its beginning; `whenTold` runs after the last text.
  void Open(std::function<void()> whenTold);

  void OnOpen(Ref wnd) override;
  void OnClose() override { whenTold = {}; }
  void ClickToNext();
  CALLS(CPanelPreCreate, ClickToNext)

 private:
  void Play();

  Ref story;
  int index = 0;  ///< the text that shows, from 1
  std::function<void()> whenTold;
};

inline CPanelPreCreate g_PanelPreCreate;
