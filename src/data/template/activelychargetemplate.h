#pragma once

#include "data/template.h"

/// Topping up day after day: each day's reward, and boxes for several days on end.
struct ActivelyChargeTemplate {
  int entry;
  int type;               ///< variant of the event
  int openDays;           ///< day of the event
  int days;               ///< days on end that open the box
  int rmb;                ///< yuan that make a day count
  Items price, conPrice;  ///< of the day, and in the box; no box where it is empty
  int block;              ///< rows of one cycle, shortest streak first
};
