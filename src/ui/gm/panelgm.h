// The developer's commands.
#pragma once

#include "ui/window.h"

class CPanelGM : public Window {
 public:
  /// "/stage 12" in the chat enters a test stage, "/stage" the last one again. True when the line was such a
  /// command. To players it is a line like any other.
  bool CheckChat(std::string_view line);
  void OnGMStage(int stage);
};

inline CPanelGM g_PanelGM;
