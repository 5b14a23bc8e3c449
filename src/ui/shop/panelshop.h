// The exchange shop: a tab for each of its pages, whose goods change twice a day. It also offers to buy what the
// bag holds of no use.
#pragma once

#include "ui/shop/shoppage.h"

class CPanelShop : public ShopPageWindow {
 public:
  CPanelShop() : ShopPageWindow("ExchangeShopPanel") {}

  void OnOpen(Ref wnd) override;
  void Draw() override;

  void OnToggle(int page);
  void OnLeft();
  void OnRight();
  void OnRefreshShop();
  void OnClickItem();
  void OnClickSellAll();
  void OnCloseSellWnd();
  CALLS(CPanelShop, Open, OnToggle, OnLeft, OnRight, OnRefreshShop, OnClickItem, OnShowItemTip,
        OnClickSellAll, OnCloseSellWnd)

 private:
  void ShowBalance();
  bool IsFreeRefresh() const;
};

inline CPanelShop g_PanelShop;
