// The privilege cards that are sold for money.
#pragma once

#include "data/template.h"

struct FreecaTemplate {
  int entry;
  int type;  ///< 1 for a week, 2 for a month, 3 the Ultimate one, 4 the one for a yuan
  std::string name;
  int rmb;      ///< its price, which also tells which one it is: WelfCard_Type
  int safeRmb;  ///< while cards are sold at a discount
  std::string pic;
  int rewdiamond;  ///< diamonds of each day
  int days;
  std::string background;
  std::string privilege;  ///< a line each
};
