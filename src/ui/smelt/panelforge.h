// The forge makes what it offers for smelt value. Other offers are free some times a day, then they cost
// diamonds.
#pragma once

#include "network/wait.h"
#include "ui/window.h"

class CForgePanel : public Window {
 public:
  void OpenPanel() { UIUtility::ShowPanel("ForgePanel"); }

  void OnOpen(Ref) override { OnRefresh(); }
  void OnRefresh() override;
  void OnPlayerInfo() override { OnRefresh(); }
  void RefreshPanel();  ///< there is a new offer

  void OnClickRefresh();
  void OnClickForge();
  CALLS(CForgePanel, OpenPanel, OnClickRefresh, OnClickForge)

 private:
  Wait refreshing, forging;
};

inline CForgePanel g_ForgePanel;
