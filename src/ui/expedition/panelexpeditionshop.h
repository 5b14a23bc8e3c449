// What the coins of the expedition buy, and what is sold for diamonds to those who have won enough stars.
#pragma once

#include "ui/window.h"

class CPanelExpeditionShop : public Window {
 public:
  enum Page { Normal = 1, Secret };
  void OpenPanel(int page);

  void OnOpen(Ref) override;
  void Draw() override;

  void OnClickToggle(int page);
  void OnClickBuy();
  CALLS(CPanelExpeditionShop, OpenPanel, OnClickToggle, OnClickBuy)

 private:
  int page = Normal;
};

inline CPanelExpeditionShop g_PanelExpeditionShop;
