#pragma once

#include "data/template.h"
#include "lib/vector.h"

/// How a boss stands in the windows that show him as a model; without a row, at the origin in its own size.
struct sceneboxavatartemplate {
  int id;
  int avatarid;
  int type;  ///< SceneBoxSystem
  glm::vec3 position;
  glm::vec3 rotation;  ///< degrees
  glm::vec3 scale;
};
