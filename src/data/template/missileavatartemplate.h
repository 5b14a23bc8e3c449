#pragma once

#include "data/template.h"

/// What flies in a fight.
struct MissileAvatarTemplate {
  int name;  ///< the missile's id
  std::string assetPath;
};
