// The special shop: rare goods for diamonds and chips. Some refreshes are free and come back one by one.
#pragma once

#include "ui/shop/shoppage.h"
#include "ui/tips/panelshopitemtips.h"

class CSpecialShopPanel : public ShopPageWindow {
 public:
  CSpecialShopPanel() : ShopPageWindow("SpecialShopPanel") {}

  void OnOpen(Ref wnd) override;
  void OnClose() override;
  void Draw() override;
  void SecondUpdate(double now) override;

  void OnClickItem();
  void OnShowItemTip();  ///< equipment tells about itself where it is bought
  void OnClickFresh();
  void ClickGoOn();  ///< to where heroes become chips
  CALLS(CSpecialShopPanel, Open, OnClickItem, OnShowItemTip, OnClickFresh, ClickGoOn)

 private:
  void Renew();
  void ShowFreeTimes();
  void GetAddFreshTime();

  bool hold = false;  ///< a free refresh was asked for, and has not come
};

/// Its goods, closer up.
class CSpecialShopTipsPanel : public CShopItemTips {
 public:
  CSpecialShopTipsPanel() : CShopItemTips("SpecialShopTipsPanel") {}
  void OnClickBuy();
  CALLS(CSpecialShopTipsPanel, OnClickBuy)

 protected:
  Cost Price() const override;  ///< who has too few diamonds is led to where they are sold
};

inline CSpecialShopPanel g_SpecialShopPanel;
inline CSpecialShopTipsPanel g_SpecialShopTipsPanel;
