// A conversation, line after line, each with the portrait of who says it.
#pragma once

#include <functional>
#include <vector>

#include "data/template/story.h"
#include "ui/window.h"

class CPanelStoryTalk : public Window {
 public:
  /// `onFinish` runs once, after the tap on the last line.
  void OpenWithData(std::vector<const Story*> lines, std::function<void()> onFinish);

  void OnOpen(Ref) override;
  void OnClickToNext();
  CALLS(CPanelStoryTalk, OnClickToNext)

 private:
  void ShowLine();

  std::vector<const Story*> lines;
  std::size_t current = 0;
  std::function<void()> onFinish;
};

inline CPanelStoryTalk g_PanelStoryTalk;
