#pragma once

#include "data/template.h"

/// The chests that a day's activity opens. The last one's points fill the bar.
struct ActivityPointTemplate {
  int entry;
  int point;
  int award;
};
