#pragma once

#include "battle/fightrecord.h"

/// The fight of the prologue, which no server decides.
struct GuideStageInfo : StageInfo {
  static constexpr int kStage = 998899;
  GuideStageInfo();
  std::vector<UnitInfo> nextTeam;  ///< they come when the story calls them
};
