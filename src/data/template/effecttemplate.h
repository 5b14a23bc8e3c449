#pragma once

#include "data/template.h"

/// The effects of a fight.
struct EffectTemplate {
  int entry;
  std::string assetPath;
  int createType;  ///< EffectCreateTypes
  int bindType;    ///< EffectBindTypes
  std::string desc;
};
