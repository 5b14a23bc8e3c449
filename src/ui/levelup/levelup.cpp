#include "ui/levelup/levelup.h"

#include <algorithm>

#include "logic/session.h"
#include "ui/levelup/panellevelup.h"

namespace {

constexpr std::string_view kInFront[] = {"BattlePanel",        "BattleWinPanel", "BattleLostPanel", "TrialFightPanel",
                                         "OfflineRewardPanel", "GetItemPanel",   "GuideArrowPanel"};

Ref waiting;  ///< lives until the next look; the end of a fight stops whatever has no owner

}  // namespace

void OnUserLevelUp() {
  Destroy(waiting);
  if (GetLoginFlag() && CanChangeWindow() && std::ranges::none_of(kInFront, UIUtility::IsPanelShowing)) return g_PanelLevelUp.ToOpen();
  waiting = NewObject("waiting");
  ScriptHelp::StartCoroutine(waiting, {0.1, OnUserLevelUp});
}
