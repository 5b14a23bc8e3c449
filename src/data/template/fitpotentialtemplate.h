#pragma once

#include "data/template.h"

/// Training: how many points can be held, and the diamonds that raise it so far.
struct FitpotentialTemplate {
  int id;
  int potential;
  int token;
};
