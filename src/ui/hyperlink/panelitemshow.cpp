#include "ui/hyperlink/panelitemshow.h"

#include "logic/timedprize.h"
#include "network/msgstage.h"
#include "network/wait.h"
#include "ui/countdown.h"
#include "ui/itemcard.h"

namespace {

enum Control { Card, TimeLabel, Accept };

}  // namespace

void CPanelItemShow::Draw() {
  const CTimedPrize& prize = g_TimedPrize;
  m_wnd[Card]->active = prize.id != 0;
  if (!prize.id) return;
  ItemCard::SetData(m_wnd[Card], prize.id);
  Countdown(m_wnd[TimeLabel], prize.wait, "LeftTime", TimeLeft::Hours);
}

void CPanelItemShow::Update(double) { m_wnd[Accept]->enabled = g_TimedPrize.IsReady(); }

void CPanelItemShow::OnAccept() {
  ONCE();
  if (g_TimedPrize.IsReady()) g_MsgStage.QueryRecruitItem().Then(m_wnd, [this] { OnClickClose(); });
}
