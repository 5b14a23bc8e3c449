#pragma once

#include "data/template.h"

/// How far an appended attribute of holy equipment goes, by its grade.
struct HolyAppendTemplate {
  int id;  ///< level of the piece * 100 + attribute
  int min1, max1, min2, max2, min3, max3, min4, max4, min5, max5;
};
