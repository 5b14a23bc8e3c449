#pragma once

#include "data/template.h"

/// What the shops take.
struct CurrencyTemplate {
  int type;  ///< ShopMoneyType
  std::string name;
  std::string desc;  ///< what it buys
  std::string icon;
};
