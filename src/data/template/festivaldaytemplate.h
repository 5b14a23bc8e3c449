#pragma once

#include "data/template.h"

/// Gifts for the days on which the player logged in during a holiday.
struct FestivalDayTemplate {
  int entry;
  int type;  ///< variant of the event
  int days;
  Items items;
  std::string desc;
};
