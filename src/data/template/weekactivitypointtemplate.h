#pragma once

#include "data/template.h"

/// The chests that a week's activity opens.
struct WeekActivityPointTemplate {
  int entry;
  int point;
  int award;
};
