#pragma once

#include "data/template.h"

/// What a holiday's trinkets can be exchanged for.
struct ActiveExchangeTemplate {
  int entry;
  int type;  ///< variant of the event
  int pos;
  Items subitem, additem;  ///< given and received
  int nums;                ///< exchanges a day
};
