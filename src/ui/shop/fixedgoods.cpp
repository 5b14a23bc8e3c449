#include "ui/shop/fixedgoods.h"

#include <algorithm>

#include "data/gamemessage.h"
#include "data/itemtables.h"
#include "logic/shopcache.h"
#include "network/msgshop.h"
#include "ui/cost.h"
#include "ui/itemcard.h"
#include "ui/lists.h"

namespace {

enum RowControl { Card, PriceLabel, Limit, Discount, PriceIcon, BtnBuy };

Cost PriceOf(const ShopTemplate& goods) {
  Cost price = Cost().Currency(goods.payType, goods.money);
  // Only the expedition sells for diamonds alone, and leads on to where they come from.
  if (goods.type != GuaJi_ShopType::ExpedSecret)
    price.Else(
        [payType = goods.payType] { MessageBoxPanel::ShowMessage(GameMessageAt("PayFail", payType)); });
  return price;
}

/// So many may still be bought today.
int LeftToday(const ShopTemplate& goods) {
  return std::max(goods.count - g_ShopCache.GetShopInfoByPos(goods.type, goods.pos), 0);
}

}  // namespace

const std::string& CurrencyIcon(Id currency) {
  static const std::string none;
  auto* item = Template::GetItemTemplate(currency);
  return item ? item->icon : none;
}

bool FixedGoods::IsForSale(const ShopTemplate& goods) const {
  return missing(goods).empty() && (!goods.count || LeftToday(goods) > 0);
}

void FixedGoods::Show(Ref list, const std::vector<const ShopTemplate*>& goods) const {
  Fill(list, goods, [shop = *this](Ref row, const ShopTemplate* goods) { shop.Draw(row, *goods); });
}

void FixedGoods::Draw(Ref row, const ShopTemplate& goods) const {
  ItemCard::SetData(row[Card], goods.item, goods.num);
  ::Show(row[PriceLabel], PriceOf(goods), CostColors::RedText);
  row[PriceIcon]->texture = CurrencyIcon(goods.payType);
  row[Discount]->text = goods.discount > 0 ? GameMessage("DiscountText", goods.discount) : "";
  const std::string lacks = missing(goods);
  row[Limit]->text = !lacks.empty() ? lacks : goods.count ? GameMessage(leftToday, LeftToday(goods)) : "";
  row[BtnBuy]->enabled = IsForSale(goods);
}

void FixedGoods::BuyTapped() const {
  auto goods = Tapped<const ShopTemplate*>();
  if (goods && IsForSale(*goods) && PriceOf(*goods).Pay())
    g_MsgShop.RequestShopBuyItem(goods->type, goods->pos);
}
