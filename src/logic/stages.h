// The stages that the player has passed, and the one that is on.
#pragma once

#include <map>

/// What the player has done in a stage.
struct StageRecord {
  int stageID;
  int star;  ///< 0: not passed yet
};

class CStages {
 public:
  int currentStage = 0;  ///< being entered, fought or replayed
  std::map<int, StageRecord> stages;
  std::map<int, int> bossstage;  ///< the stars won in boss stages
  bool IsBossStagePerfect(int stage) const { return bossstage.contains(stage) && bossstage.at(stage) >= 3; }
  /// The player has passed it.
  bool IsStageOpen(int stage) const {
    auto record = stages.find(stage);
    return record != stages.end() && record->second.star > 0;
  }
};

extern CStages g_Stages;
