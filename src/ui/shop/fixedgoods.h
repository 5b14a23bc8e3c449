// Goods that are always the same: those of arena, club and ladder, and of the expedition. Some are sold only so
// many times a day, or to those who have come far enough.
#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "data/template/shoptemplate.h"
#include "host/object.h"

class FixedGoods {
 public:
  /// What the player must have reached first; "" when he has.
  using Missing = std::string (*)(const ShopTemplate& goods);
  /// `leftToday` is the text for how many can still be bought.
  FixedGoods(Missing missing, std::string_view leftToday) : missing(missing), leftToday(leftToday) {}

  bool IsForSale(const ShopTemplate& goods) const;
  void Show(Ref list, const std::vector<const ShopTemplate*>& goods) const;
  void BuyTapped() const;  ///< whose row raised the running event

 private:
  void Draw(Ref row, const ShopTemplate& goods) const;

  Missing missing;
  std::string_view leftToday;
};

/// The sign of a currency, by the id of its item.
const std::string& CurrencyIcon(Id currency);
