// A stage of a hero's story was won: its stars, and what it has brought. Closing it leads home.
#pragma once

#include "ui/window.h"

class CPanelHeroStageWin : public Window {
 public:
  void OpenWithData(int stage, Items items);

  void OnOpen(Ref) override;
  void OnClose() override;

 private:
  int stage = 0;
  Items items;
};

inline CPanelHeroStageWin g_PanelHeroStageWin;
