// Celebrates the main character's rebirth.
#pragma once

#include "ui/window.h"

class CReincarnationShowPanel : public Window {
 public:
  void Draw() override;
};

inline CReincarnationShowPanel g_PanelReincarnationShow;
