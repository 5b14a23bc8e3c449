// The idle fight, in which the heroes fight on from stage to stage.
#pragma once

#include "battle/stagemanager.h"

class CGuajiStage : public CStage {
 public:
  void BeginStage() override { StageManager.OnLoadingFinish(); }
};
