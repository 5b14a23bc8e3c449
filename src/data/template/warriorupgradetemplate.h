#pragma once

#include "data/template.h"

/// Skill levels: their number is the highest level of a skill.
struct WarriorUpgradeTemplate {
  int level;
  int exp;
  int Quality1Rate, Quality2Rate, Quality3Rate, Quality4Rate, Quality5Rate, Quality6Rate;
};
