#include "ui/worldboss/worldbossinspirepanel.h"

#include "data/constanttemplate.h"
#include "data/gamemessage.h"
#include "logic/worldboss.h"
#include "network/msgworldboss.h"
#include "ui/cost.h"

namespace {

Cost InspireCost() { return Cost().Diamonds(ConstantTemplate.WorldBossInspireDiamond).Else("DiamondLess"); }

}  // namespace

void CWorldBossInspirePanel::Draw() {
  m_wnd[0]->text = GameMessage("worldbossInspireRes", WorldBossMgr.buff);
  Show(m_wnd[1], InspireCost());
}

void CWorldBossInspirePanel::OnClickInspire() {
  ONCE();
  if (WorldBossMgr.IsHasOver()) return Tell("worldbossNotInspireBossDead");
  if (!m_wnd || !InspireCost().Pay()) return;
  g_MsgWorldBoss.SendInspireMsg().Then([] { Tell("worldbossInspireSucc", WorldBossMgr.buff); });
}
