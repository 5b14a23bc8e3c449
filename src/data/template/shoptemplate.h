#pragma once

#include "data/template.h"

/// The goods of the shops whose goods are fixed. The rows of a shop stand in the order of `pos`.
struct ShopTemplate {
  int entry;
  int type;  ///< GuaJi_ShopType
  int pos;   ///< from 1; the server counts purchases by it
  Id item;
  std::int64_t num;
  int payType;  ///< ShopMoneyType
  int money;
  int discount;              ///< tenths of the full price, only shown; 0 for none
  int count;                 ///< purchases a day, 0 for any number
  int star, clubLv, pkRank;  ///< what the player must have reached
};
