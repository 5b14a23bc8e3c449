// Gifts for levels that the player reaches.
#pragma once

#include "data/template.h"

struct ActivityLvCfg {
  int index;
  int lv;
  int prize;  ///< of RewardTemplate
};
