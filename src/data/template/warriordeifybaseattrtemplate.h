#pragma once

#include "data/template.h"

/// What remoulding a god weapon costs, by the number of attributes that are locked meanwhile. One row.
struct WarriorDeifyBaseattrTemplate {
  int entry;
  Items Reset0Items, Reset1Items, Reset2Items;
  int lock0Diamond, lock1Diamond, lock2Diamond;
};
