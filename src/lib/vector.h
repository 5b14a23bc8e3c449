// Places, rotations and scales as data holds them: [x, y, z].
#pragma once

#include <glm/vec3.hpp>

#include "lib/json.h"

inline bool Read(Json from, glm::vec3& to) {
  if (from.Size() != 3) return false;
  to = {from[0].Number(), from[1].Number(), from[2].Number()};
  return true;
}
