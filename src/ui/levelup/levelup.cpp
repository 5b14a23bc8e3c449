#include "ui/levelup/levelup.h"

#include <algorithm>

#include "logic/session.h"
#include "ui/levelup/panellevelup.h"

namespace {

constexpr std::string_view kInFront[] = {"BattlePanel",        "BattleWinPanel", "BattleLostPanel", "TrialFightPanel",
                                         "OfflineRewardPanel", "GetItemPanel",   "GuideArrowPanel"};

}  // namespace

void OnUserLevelUp() {
  if (!GetLoginFlag()) return;
  if (CanChangeWindow() && std::ranges::none_of(kInFront, UIUtility::IsPanelShowing)) g_PanelLevelUp.ToOpen();
  else ScriptHelp::StartCoroutine({0.1, OnUserLevelUp});
}
