#pragma once

#include "data/template.h"

/// Training: what a line's potential adds, and what raising it takes. Levels count from 0.
struct FitgeneTemplate {
  int lv;
  int attri;  ///< thousandths on top of the line
  Id item;
  int num;
  int token;    ///< diamonds in place of the items
  int success;  ///< ten-thousandths; the server draws
  int offlv;    ///< above 0: a failure may cost a level
  int protect;  ///< items that guard against it
};
