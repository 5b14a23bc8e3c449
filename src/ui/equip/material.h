// What is spent on raising something: a piece of equipment that nobody wears, or an item.
#pragma once

#include "lib/json.h"

struct Material {
  Id entry = 0;
  Id piece = 0;            ///< id of the piece; 0 for an item
  std::int64_t count = 0;  ///< shown with it, 0 for one at a time

  bool operator==(const Material&) const = default;
};
