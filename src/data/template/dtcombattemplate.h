#pragma once

#include "data/template.h"

/// The fragments that a hero's training brings.
struct DtcombatTemplate {
  int itemid;  ///< the hero's card
  int quality;
  Id fragment;
};
