// Another player's card.
#pragma once

#include "ui/window.h"

class CPanelPlayerTips : public Window {
 public:
  void Draw() override;

  void OnClickLookDetail();
  CALLS(CPanelPlayerTips, OnClickLookDetail)
};

inline CPanelPlayerTips g_PanelPlayerTips;
