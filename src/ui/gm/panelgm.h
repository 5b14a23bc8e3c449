// What developers do to try the game: fill the purse, enter test stages, replay the last fight. For nobody else.
#pragma once

#include "ui/window.h"

class CPanelGM : public Window {
 public:
  void OnOpen(Ref) override;
  void Draw() override;

  /// "/stage 12" in the chat enters a test stage, "/stage" the last one again. True when the line was such a
  /// command. To players it is a line like any other.
  bool CheckChat(std::string_view line);
  void OnGMStage(int stage);

  void OnClickCommand();
  CALLS(CPanelGM, OnClickCommand)
};

inline CPanelGM g_PanelGM;
