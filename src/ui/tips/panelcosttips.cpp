#include "ui/tips/panelcosttips.h"

#include "data/gamemessage.h"
#include "logic/hero.h"
#include "network/msgstage.h"

namespace {

bool silenced = false;  // the player wants to sweep without being asked
CLEARED_AT_LOGIN(silenced);

}  // namespace

void CSCostTipsPanel::Open(int cost, int count) {
  this->cost = cost;
  this->count = count;
  if (silenced) Sweep();
  else UIUtility::ShowPanel("CostTipsPanel");
}

void CSCostTipsPanel::OnOpen(Ref wnd) { wnd[1]->text = GameMessage("Raid_PaySweepless", cost, count); }

void CSCostTipsPanel::OnClickYes() {
  silenced = m_wnd[2]->on;
  Sweep();
  OnClickClose();
}

void CSCostTipsPanel::Sweep() {
  if (g_Hero.diamond < cost) UIUtility::ShowPanel("MsgBoxCharge");
  else g_MsgStage.CreateRaid(count);
}
