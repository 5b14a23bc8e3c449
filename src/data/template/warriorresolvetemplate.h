#pragma once

#include "data/template.h"

/// What a hero of a quality yields when it is recycled.
struct WarriorResolveTemplate {
  int entry;
  int quality;
  Items recycleitems;
};
