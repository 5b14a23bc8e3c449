#pragma once

#include "data/template.h"

/// Rewards for getting up to a rank of the arena for the first time.
struct AthleticeHisprizeTemplate {
  int entry;
  int pos;
  int rank;
  int idreward;
};
