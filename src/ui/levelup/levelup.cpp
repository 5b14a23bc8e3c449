#include "ui/levelup/levelup.h"

#include <algorithm>

#include "logic/session.h"
#include "ui/window.h"

namespace {

constexpr std::string_view kInFront[] = {"BattlePanel",        "BattleWinPanel", "BattleLostPanel", "TrialFightPanel",
                                         "OfflineRewardPanel", "GetItemPanel",   "GuideArrowPanel"};

}  // namespace

void OnUserLevelUp() {
  if (!GetLoginFlag()) return;
  if (CanChangeWindow() && std::ranges::none_of(kInFront, UIUtility::IsPanelShowing)) UIUtility::ShowPanel("LevelUpPanel");
  else ScriptHelp::StartCoroutine({0.1, OnUserLevelUp});
}
