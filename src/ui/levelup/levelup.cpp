#include "ui/levelup/levelup.h"

#include <algorithm>

#include "logic/session.h"
#include "ui/levelup/panellevelup.h"

namespace {

constexpr std::string_view kInFront[] = {"BattlePanel",        "BattleWinPanel", "BattleLostPanel", "TrialFightPanel",
                                         "OfflineRewardPanel", "GetItemPanel",   "GuideArrowPanel"};

bool IsFreeToRead() {
  return IsInGame() && CanChangeWindow() && std::ranges::none_of(kInFront, UIUtility::IsPanelShowing);
}

}  // namespace

void OnUserLevelUp() {
  When("level-up", IsFreeToRead, [] { g_PanelLevelUp.ToOpen(); });
}
