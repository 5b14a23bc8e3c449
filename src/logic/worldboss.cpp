#include "logic/worldboss.h"

#include "data/constanttemplate.h"
#include "logic/functionopen.h"
#include "logic/promptmgr.h"

CWorldBossMgr WorldBossMgr;
CLEARED_AT_LOGIN(WorldBossMgr);

namespace {

const Prompt kOpen("WorldBoss", [] {
  return IsFunctionOpened(ConstantTemplate.WorldBossOpenLv) && WorldBossMgr.IsOpen();
});

}  // namespace

void CWorldBossMgr::SetState(int newState, double seconds) {
  state = newState;
  remaining = Timer(seconds);
}

bool CWorldBossMgr::IsOpen() const { return state == (remaining.IsOver() ? Waiting : Open); }
bool CWorldBossMgr::IsHasOver() const { return state == Over || (state == Open && remaining.IsOver()); }

void CWorldBossMgr::SetBlood(double blood) {
  hp = blood;
  if (hp <= 0) state = Over;
}
