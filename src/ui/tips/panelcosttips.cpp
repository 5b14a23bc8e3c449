#include "ui/tips/panelcosttips.h"

#include "data/gamemessage.h"
#include "logic/hero.h"
#include "network/msgstage.h"

void CSCostTipsPanel::Open(int cost, int count) {
  this->cost = cost;
  this->count = count;
  UIUtility::ShowPanel("CostTipsPanel");
}

void CSCostTipsPanel::OnOpen(Ref wnd) { wnd[1]->text = GameMessage("Raid_PaySweepless", cost, count); }

void CSCostTipsPanel::OnClickYes() {
  Sweep();
  OnClickClose();
}

void CSCostTipsPanel::Sweep() {
  if (g_Hero.diamond < cost) UIUtility::ShowPanel("MsgBoxCharge");
  else g_MsgStage.CreateRaid(count);
}
