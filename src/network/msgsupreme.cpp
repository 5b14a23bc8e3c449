#include "network/msgsupreme.h"

#include "logic/lottery.h"
#include "ui/lottery/panellottery.h"

void CMsgSupreme::Process(const Json& reply) {
  const int action = reply["Action"].As<int>();
  switch (action) {
    case PLAY_ONE:
    case PLAY_INFO:
    case GET_GIFT_BOX:
    case CHARGE_PLAYS:
      Take(reply, "totalTimes", g_Lottery.m_monthlyTimes);
      Take(reply, "touchTimes", g_Lottery.m_playFreeTimes);
      Take(reply, "timesByChargeEx", g_Lottery.m_playChargeTimes);
      Take(reply, "status", g_Lottery.m_status);
      Take(reply, "isget", g_Lottery.m_getBox);
      Take(reply, "type", g_Lottery.m_playType);
      break;
    case ACTIVITY_OPEN:
      g_Lottery.Open();
      Take(reply, "type", g_Lottery.m_playType);
      break;
    case ACTIVITY_CLOSE:
      g_Lottery = {};
      g_PanelLottery.TellOver();
      break;
    case NOTICE_PLAY:
    case NOTICE_GIFT: {
      auto notice = reply.As<LotteryNotice>();
      notice.state = action == NOTICE_PLAY ? LotteryNotice::Cell : LotteryNotice::Box;
      g_Lottery.m_awardNotices.push_back(std::move(notice));
      g_PanelLottery.ShowNotices();
      break;
    }
    case NOTICE_LOG:
      Take(reply, "Log", g_Lottery.m_awardNotices);
      g_PanelLottery.ShowNotices();
      break;
    case MONTH_RESET:
      g_Lottery.m_monthlyTimes = 0;
      g_Lottery.m_getBox.clear();
      break;
  }
}

void CMsgSupreme::OnNewDay() { g_Lottery.GiveFreePlays(); }
