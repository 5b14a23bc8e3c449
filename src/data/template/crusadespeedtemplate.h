#pragma once

#include "data/template.h"

/// What sparing so many minutes on the way to a lord costs, shortest first.
struct CrusadespeedTemplate {
  int ID;
  int min;
  int diamond;
};
