#pragma once

#include "data/template.h"

/// Boxes for plays in a month. The last one's plays fill the bar.
struct extremeprizetemplate {
  int id;
  int pos;
  int progress;
  Items prizeid;
};
