#include "ui/tips/panelcosttips.h"

#include "data/gamemessage.h"
#include "network/msgstage.h"
#include "ui/cost.h"

void CSCostTipsPanel::Open(int cost, int count) {
  this->cost = cost;
  this->count = count;
  UIUtility::ShowPanel("CostTipsPanel");
}

void CSCostTipsPanel::Draw() {
  constexpr int kText = 1;
  m_wnd[kText]->text = GameMessage("Raid_PaySweepless", cost, count);
}

void CSCostTipsPanel::OnClickYes() {
  ONCE();
  if (Cost().Diamonds(cost).Pay()) g_MsgStage.CreateRaid(count);
  OnClickClose();
}
