#include "logic/diamondwheel.h"

#include "data/template/diamondwheeltemplate.h"
#include "data/template/viptemplate.h"
#include "logic/contests.h"
#include "logic/hero.h"
#include "logic/welfactivitymgr.h"
#include "logic/welfaretabs.h"

CDiamondWheel g_DiamondWheel;
CLEARED_AT_LOGIN(g_DiamondWheel);

namespace {

bool IsOn() { return g_WelfActivityMgr.GetEventTime(ActivityType::DiamondTurntable) > 0; }

const WelfareTab kTab(WELF_TYPE::DiamondTurn, IsOn, [] {
  return IsOn() && g_DiamondWheel.TurnsLeft() > 0 && !g_Contests.looked.contains(WELF_TYPE::DiamondTurn);
});

}  // namespace

int CDiamondWheel::TurnsLeft() const { return VipTemplate::WheelTimes(g_Hero.viplv) - std::max(turns, 0); }

const DiamondWheelTemplate* CDiamondWheel::NextTurn() const {
  const int turn = VipTemplate::WheelTimes(g_Hero.viplv) - std::max(TurnsLeft() - 1, 0);
  return FindBy<&DiamondWheelTemplate::type, &DiamondWheelTemplate::time>(type, turn);
}

void CDiamondWheel::AddWin(WheelWin win) {
  constexpr std::size_t kMost = 50;
  if (wins.size() >= kMost) wins.resize(kMost - 1);
  wins.insert(wins.begin(), std::move(win));
}
