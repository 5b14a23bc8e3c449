#pragma once

#include "data/template.h"
#include "lib/vector.h"

/// Where the camera stands, by the stage's `positionType`. A field of view of 0 leaves the camera as it is.
struct StageHelperTemplate {
  int entry;
  glm::vec3 GuaJiPostion, GuaJiRotate;
  float GuaJiFieldOfView;
  glm::vec3 BattlePostion, BattleRotate;
  float BattleFieldOfView;
};
