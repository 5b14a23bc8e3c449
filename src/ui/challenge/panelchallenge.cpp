#include "ui/challenge/panelchallenge.h"

#include "data/constanttemplate.h"
#include "logic/functionopen.h"
#include "ui/main/destinations.h"

namespace {

const Destination kWay("Challenge", {FromLevel(ConstantTemplate.ChallengeOpenLv)}, "ChallengePanel");

enum EntryControl { Icon, Lock = 2 };

}  // namespace

void CPanelChallenge::OnRefresh() {
  const auto& levels = ConstantTemplate;
  int entry = 0;
  for (int level : {levels.WorldBossOpenLv, levels.ExpeditionOpenLv, levels.MotorOpenLv, levels.HeroStage,
                    levels.TrialOpenLv}) {
    const bool isOpen = IsFunctionOpened(level);
    m_wnd[entry][Lock]->active = !isOpen;
    m_wnd[entry++][Icon]->grey = !isOpen;
  }
}
