// Positions and angles in tables and settings: "84.5,24.2,91.36", [84.5, 24.2, 91.36], or 0 and "" for none.
#pragma once

#include <glm/vec3.hpp>

#include "lib/json.h"

bool Read(Json from, glm::vec3& to);
