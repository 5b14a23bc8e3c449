#pragma once

#include "data/template.h"

/// The kinds of daily stages.
struct StageActivityTemplate {
  int entry;
  std::string name;
  int type;
  std::vector<int> openDay;  ///< 1 to 7; the server decides
  std::string closeTip;
  std::string titlePicture, activityPicture;
  int needLevel;
  int challengeCount;                             ///< a day
  std::vector<std::pair<int, int>> stageEntries;  ///< stage and the player level for it, easiest first
};
