#pragma once

#include "data/template.h"

/// The golden eggs; the row's place is the variant of the event.
struct NewGoldEggTemplate {
  int entry;
  int type;
  int diamond;  ///< price of a blow
  int num;
  Item price1, price5, price10;  ///< prizes for the factors 1, 5 and 10
};
