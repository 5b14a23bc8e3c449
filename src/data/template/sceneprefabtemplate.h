#pragma once

#include "data/template.h"

/// The scenes of the idle battle, the trials and the home room.
struct ScenePrefabTemplate {
  int entry;
  std::string assetPath;
  std::string lightingPath;
  double offset;  ///< length of a section; the next copy of the moving part stands that far along x
};
