#include "network/msgwelfareactivity.h"

#include "data/gamemessage.h"
#include "host/panels.h"
#include "logic/welfactivitymgr.h"

void CMsgWelfareActivity::QuestBuyGrowthFund() {
  Begin(GROWTH_FUND_BUY);
  SendMsg();
}

void CMsgWelfareActivity::Process(const Json& reply) {
  switch (reply["Action"].Int()) {
    case GROWTH_FUND_BUY:
      g_GrowthFund.bought = true;
      MessageBoxPanel::ShowMessage(GameMessage("GROWTH_FUND_BOUGHT"));
      break;
  }
}
