#pragma once

#include "data/template.h"

/// Which goods of the special shop are recommended.
struct FineShop {
  int ID;  ///< the server's id of the goods
  int recommend;
};
