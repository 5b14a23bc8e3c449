// The goods of a shop, closer up, with the button that buys them.
#pragma once

#include "logic/shopcache.h"
#include "ui/cost.h"
#include "ui/window.h"

class CShopItemTips : public Window {
 public:
  explicit CShopItemTips(const char* name = "ShopItemTipsPanel") : name(name) {}

  /// Goods on a page that the server has sent, by their id.
  void OpenByNormalShop(int shop, Id goods);

  void Draw() override;
  void OnClickBuy();
  CALLS(CShopItemTips, OpenByNormalShop, OnClickBuy)

 protected:
  virtual Cost Price() const;

  ShopGoodsRecord goods{};

 private:
  const char* const name;
  int shop = 0;
};

inline CShopItemTips g_ShopItemTips;
