#pragma once

#include <glm/vec2.hpp>
#include <glm/vec3.hpp>

#include "lib/json.h"

/// Positions and angles in tables and settings: "84.5,24.2,91.36", [84.5, 24.2, 91.36], or 0 and "" for none.
bool Read(Json from, glm::vec3& to);

namespace Vector2 {

/// Where a picture looks while it is not turned.
enum class Dir { up = 1, right, down, left };

/// By how many degrees it is turned to look from one point to another.
float LineAngle(glm::vec2 start, glm::vec2 end, Dir looks = Dir::right);

}  // namespace Vector2
