#include "ui/levelup/levelup.h"

#include <algorithm>

#include "battle/stagemanager.h"
#include "logic/session.h"
#include "ui/levelup/panellevelup.h"
#include "ui/main/panelmain.h"

namespace {

/// Windows that are to be read before anything else comes.
const WindowTrait kFirst("first");

bool IsFreeToRead() {
  return IsInGame() && StageManager.IsHome() && CanChangeWindow() && !kFirst.IsShowing("LevelUpPanel") &&
         !UIUtility::IsPanelShowing("GuideArrowPanel");
}

}  // namespace

void OnUserLevelUp() {
  When("level-up", IsFreeToRead, [] {
    g_PanelMain.ShoeLevelUpEffect();
    g_PanelLevelUp.ToOpen();
  });
}
