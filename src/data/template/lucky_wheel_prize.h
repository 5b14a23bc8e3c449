#pragma once

#include "data/template.h"

/// Boxes for so many turns of the lucky turntable. The last one's turns fill the bar.
struct lucky_wheel_prize {
  int entry;
  int id;  ///< variant of the event
  int pos;
  int times;
  Items prizeid;
};
