// Plays a fight that the server has decided.
#pragma once

#include "battle/stagemanager.h"

class CNormalStage : public CStage {
 public:
  explicit CNormalStage(StageInfo info) { data = std::move(info); }
  void BeginStage() override {
    StageManager.OnLoadingFinish();
    EndStage();
  }
  void EndStage() override;
};
