#pragma once

#include "data/template.h"

/// Raising a gem: a set one levels up where it is, or loose ones are combined into the next.
struct GemUpTemplate {
  int entry;
  Id gem;
  Id nextgem;         ///< 0 at the highest level
  int gold;           ///< for either way
  Items subitem;      ///< what a level-up uses up besides the gem itself
  Items compsubitem;  ///< what is combined into one `nextgem`
  int diamond;        ///< for each of `subitem` that is missing
  int level;
};
