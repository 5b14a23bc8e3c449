#pragma once

#include "data/template.h"

/// The arena's rewards of a day: each row is for the ranks from its own to that of the next row.
struct AthleticsTemplate {
  int id;
  int rank;
  Items prize;
};
