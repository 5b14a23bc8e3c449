#include "ui/levelup/levelup.h"

#include <algorithm>

#include "battle/stagemanager.h"
#include "logic/session.h"
#include "ui/levelup/panellevelup.h"

namespace {

constexpr std::string_view kInFront[] = {"OfflineRewardPanel", "GetItemPanel", "GuideArrowPanel"};

/// The player is in no fight, and on no way into one.
bool IsHome() { return !StageManager || (StageManager.IsIdle() && !StageManager.IsStageLoading()); }

bool IsFreeToRead() {
  return IsInGame() && IsHome() && CanChangeWindow() &&
         std::ranges::none_of(kInFront, UIUtility::IsPanelShowing);
}

}  // namespace

void OnUserLevelUp() {
  When("level-up", IsFreeToRead, [] { g_PanelLevelUp.ToOpen(); });
}
