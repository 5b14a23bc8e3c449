#include "network/msgopenaward.h"

#include "data/gamemessage.h"
#include "host/panels.h"
#include "lib/clock.h"
#include "logic/hero.h"
#include "logic/rewards.h"
#include "logic/serverawards.h"

void CMsgOpenAward::Process(const Json& reply) {
  CServerAwards& awards = g_ServerAwards;
  switch (reply["Action"].Int()) {
    case Default:
      if (Take(reply, "seven", awards.openaward)) awards.areDaysOld = false;
      break;
    case GetGiftOfDay: awards.SetOpenAwardFlag(reply["day"].As<int>()); break;
    case ACTIVITY_CHECKIN:
      if (Take(reply, "info", awards.checkInInfo)) awards.isCheckInOld = false;
      break;
    case ACTIVITY_GET_SUPPLY:
      if (reply["retfail"].Int() == 1) Tell("CheckInFailed");
      break;
    case Query_Server:
      if (!Asked()) UIUtility::ShowPanel("ServerRewardPanel");
      break;
    case ONLINE_INFO: Take(reply, "info", awards.onlinePrizeInfo); break;
    case LV_INFO: Take(reply, "info", awards.lvPrizeInfo); break;

    case FRUIT_GET: awards.bFruitGet = true; break;
    case FRUIT_SCORE: awards.bFruitGet = true; [[fallthrough]];
    case FRUIT_INIT:
      Take(reply, "score", awards.score);
      if (Take(reply, "stamina", awards.stamina)) awards.stamina += reply["extra"].As<int>();
      break;

    case ONLINE_TIME:
      if (double now = 0; Take(reply, "servertime", now)) {
        g_Hero.SetOnlineTime(reply["onlinetime"].Number());
        Time.SetServerTime(now);
      }
      break;
    case OFFLINE_INFO:
      Take(reply["Info"], "prizetime", awards.offlineTimeGet);
      Take(reply["Info"], "offlinetime", awards.offlineTimeLeft);
      break;
    case CAT_PRIZE:
    case HEART_PRIZE:
    case FREE_INFO:
      if (int state = 0; Take(reply, "timeStatus", state)) awards.isGiving = state == 1;
      Take(reply, "catgoldenPrize", awards.freeCatCharge);
      Take(reply, "heartPrize", awards.freeHeartCharge);
      break;
    case GET_GIFT_PACKAGE:
      if (auto gifts = reply["item"].As<Items>(); !gifts.empty()) ShowGiftPackage(gifts);
      break;
  }
}

/// The server counts the days anew. Whoever isn't looking asks when he comes next.
void CMsgOpenAward::OnHour(int hour) {
  constexpr int kMorning = 5;
  if (hour != kMorning) return;
  g_ServerAwards.CountAnew();
  if (UIUtility::GetPanelSceneObject("ServerRewardPanel")) QueryInfo();
  if (UIUtility::GetPanelSceneObject("WelfarePanel")) QueryCheckInfo();
}

void CMsgOpenAward::OnNewDay() { g_ServerAwards.NextDay(); }
