#include "ui/hyperlink/panelitemshow.h"

#include "logic/hero.h"
#include "network/msgstage.h"
#include "network/wait.h"
#include "ui/countdown.h"
#include "ui/itemcard.h"

namespace {

enum Control { Card, TimeLabel, Accept };

}  // namespace

void CPanelItemShow::OnOpen(Ref) {
  const auto& prize = g_Hero.tblPrizes;
  m_wnd[Card]->active = prize.id != 0;
  if (!prize.id) return;
  ItemCard::SetData(m_wnd[Card], prize.id);
  Countdown(m_wnd[TimeLabel], prize.startTime + prize.time, "LeftTime", TimeLeft::Hours);
}

void CPanelItemShow::Update(double) { m_wnd[Accept]->enabled = g_Hero.IsYouCanGetPrizes(); }

void CPanelItemShow::OnAccept() {
  ONCE();
  if (g_Hero.IsYouCanGetPrizes()) g_MsgStage.QueryRecruitItem();
}

void CPanelItemShow::OnAcceptDone() {
  g_Hero.ClearPrizes();
  UIUtility::HidePanel("ItemShowPanel");
}
