#pragma once

#include "data/template.h"

/// What a training of so many hours takes and may bring.
struct DtcombatrateTemplate {
  int id;
  int type;  ///< hours
  int num;   ///< fragments
  int rate;  ///< percent
  int heart;
};
