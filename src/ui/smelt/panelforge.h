// The forge makes what it offers for smelt value. Other offers are free some times a day, then they cost
// diamonds.
#pragma once

#include <memory>

#include "ui/window.h"

class CForgePanel : public Window {
 public:
  void OpenPanel() { UIUtility::ShowPanel("ForgePanel"); }

  void Draw() override;
  void OnClickRefresh();
  void OnClickForge();
  CALLS(CForgePanel, OpenPanel, OnClickRefresh, OnClickForge)

 private:
  std::weak_ptr<const bool> newOffer;  ///< lives until it has come, whatever the window does meanwhile
};

inline CForgePanel g_ForgePanel;
