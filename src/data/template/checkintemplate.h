#pragma once

#include "data/template.h"

/// What each check-in of a month brings.
struct CheckInTemplate {
  int id;
  int month;
  int day;    ///< the number of the check-in, not the date
  int viplv;  ///< from this VIP level on the reward is multiplied, 0 for never
  int ratio;
  Id item;
  std::int64_t num;
};
