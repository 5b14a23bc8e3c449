#include "ui/worldboss/worldbossautofightpanel.h"

#include "data/constanttemplate.h"
#include "data/datadef.h"
#include "data/gamemessage.h"
#include "logic/hero.h"
#include "logic/welfactivitymgr.h"
#include "logic/worldboss.h"
#include "network/msgworldboss.h"
#include "network/wait.h"

namespace {

std::string StateText() { return GameMessage(WorldBossMgr.isauto ? "WDBossAutoOpen" : "WDBossAutoClose"); }

}  // namespace

void CWorldBossAutoFightPanel::Draw() {
  m_wnd[0]->active = WorldBossMgr.isauto;
  m_wnd[1]->text = StateText();
}

void CWorldBossAutoFightPanel::OnClickAutoFight() {
  ONCE();
  const int level = ConstantTemplate.WorldBossAutoFightLvLimit;
  if (!g_WelfActivityMgr.IsBuyCardLeastOnce(WelfCard_Type::SpecialOne) && g_Hero.GetLevel() < level)
    return Tell("WDBossAutoOpenBtn1", level);
  g_MsgWorldBoss.RequestAutoStar(!WorldBossMgr.isauto).Then([] {
    MessageBoxPanel::ShowMessage(StateText());
  });
}
