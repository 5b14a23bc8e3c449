#pragma once

#include "data/template.h"

/// The board of the supreme lottery.
struct extremetemplate {
  int id;
  int type;  ///< variant of the board
  int pos;   ///< cell, 1 to 12
  Id itemid;
  std::int64_t num;
  int rate;   ///< chance in ten-thousandths; the server draws
  int broad;  ///< 1: all players hear of it
};
