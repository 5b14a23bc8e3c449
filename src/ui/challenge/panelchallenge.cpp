#include "ui/challenge/panelchallenge.h"

#include "data/constanttemplate.h"
#include "logic/worldboss.h"

namespace {

const Destination kWay("Challenge", {FromLevel(ConstantTemplate.ChallengeOpenLv)}, "ChallengePanel");

constexpr int kBossEffect = 6;

}  // namespace

void CPanelChallenge::Draw() {
  ShowLocks(m_wnd);
  m_wnd[0][kBossEffect]->active = IsWayFree("Link57") && WorldBossMgr.IsOpen();
}
