#pragma once

#include "data/template.h"

/// The chests that the sum of all achievements opens.
struct QuestAchieveTemplate {
  int entry;
  int pos;
  int score;
  int reward;
};
