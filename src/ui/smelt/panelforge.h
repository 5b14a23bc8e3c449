// The forge makes what it offers for smelt value. Other offers are free some times a day, then they cost
// diamonds.
#pragma once

#include "network/wait.h"
#include "ui/window.h"

class CForgePanel : public Window {
 public:
  void OpenPanel() { UIUtility::ShowPanel("ForgePanel"); }

  void Draw() override;
  void OnClickRefresh();
  void OnClickForge();
  CALLS(CForgePanel, OpenPanel, OnClickRefresh, OnClickForge)

 private:
  Wait refreshing, forging;
};

inline CForgePanel g_ForgePanel;
