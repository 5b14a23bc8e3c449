#include "network/msgguaji.h"

#include "battle/stagemanager.h"
#include "data/constanttemplate.h"
#include "host/client.h"
#include "host/panels.h"
#include "lib/clock.h"
#include "battle/guaji.h"
#include "logic/hero.h"
#include "logic/rewards.h"
#include "logic/teams.h"
#include "logic/wingmgr.h"
#include "network/msgstage.h"
#include "ui/guaji/panelguaji.h"
#include "ui/guaji/panelofflinereward.h"

Request& CMsgGuaJi::QueryGuaJiPrize(int isLogin) { return Ask(PRIZE, "IsLogin", isLogin); }

Request& CMsgGuaJi::QueryGuaJiSpeedUp() { return Ask(SPEED_UP); }

Request& CMsgGuaJi::QueryGuaJiSellSet(const std::set<int>& qualities) {
  return Ask(SELL_SET, "type", qualities);
}

Request& CMsgGuaJi::QueryGuaJiSpeed() { return Ask(GUAJISPEED); }

Request& CMsgGuaJi::QuerySpeedOver() { return Ask(GUAJISPEEDOVER, "uid", g_Hero.uid); }

Request& CMsgGuaJi::QueryGuaJiPrizeSpeed() { return Ask(GUAJISPEED_AWARD, "IsLogin", 0); }

Request& CMsgGuaJi::GetGuijiSpeedNewReward() { return Ask(GUAJISPEED_AWARDNWE); }

Request& CMsgGuaJi::GetGuajiStageReward(int type) { return Ask(GUAJISTAGE_AWARD, "type", type); }

void CMsgGuaJi::OnNewDay() { g_GuaJi.SpeedUpTimes = 0; }

void CMsgGuaJi::Process(const Json& reply) {
  switch (reply["Action"].Int()) {
    case PRIZE:
      if (reply["IsLogin"].Int() == 1) g_OffLineReward.OpenPanel(reply, reply["lefttime"].AsNumber());
      else g_GuaJiPanel.OnRewardReturn(reply["ShowPrize"]);
      return;
    case SPEED_UP:
      if (UIUtility::IsPanelShowing("GuaJiPanel"))
        g_OffLineReward.OpenPanel(reply, g_GuaJi.GetSpeedUpSeconds());
      g_GuaJi.OnSpeedUp();
      RefreshWnd("GuaJiSpeedPanel");  // the next one costs more
      return;
    case INFO_BASE: return ProcessInfo(reply);
    case SELL_SET: Take(reply, "type", g_GuaJi.guajisell); return;
    case GUAJISPEEDINFO:
      Take(reply, "Energy", g_WingMgr.vitality);
      if (auto& next = g_WingMgr.vitalityBack.next; Take(reply, "awayendtime", next) && next->IsOver())
        next.reset();  // no point is on its way
      if (Json rewards = reply["buffprize"]) g_GuaJi.SetSpeedRewards(rewards.As<Items>());
      g_GuaJi.SetMainHeroMode(reply["bufftime"].Number());
      break;
    case GUAJISPEED:
      if (int price = ConstantTemplate.LimitLessHouliValueGuijiBuff; price > 0) g_WingMgr.vitality %= price;
      if (Json time = reply["lasttime"]) g_GuaJi.SetMainHeroMode(time.Number());
      break;
    case GUAJISPEEDOVER: g_GuaJi.SetMainHeroMode(0); break;
    case GUAJISPEED_AWARDNWE:
      ShowRewards(reply["item"].As<Items>());
      g_GuaJi.GuaJiSpeedRewards.clear();
      break;
    case GUAJISPEED_AWARDNWEOVER:
      if (Json rewards = reply["ShowPrize"]) g_GuaJi.SetSpeedRewards(rewards.As<Items>());
      break;
    case GUAJISTAGE_AWARD:
      if (Json type = reply["type"]) g_GuaJi.BreakStagePrize.insert(type.As<int>());
      for (const char* window : {"StageGiftPanel", "StageGiftSummaryPanel"}) RefreshWnd(window);
      break;
    default: return;
  }
  g_GuaJiPanel.OnRefresh();
}

/// The server tells it after the login, and whenever it changes by more than the client can know.
void CMsgGuaJi::ProcessInfo(const Json& reply) {
  Json info = reply["Info"];
  Take(info, "times", g_GuaJi.SpeedUpTimes);
  Take(info, "count", g_GuaJi.TotleUpTimes);
  Take(info, "stagecdtime", g_GuaJi.BattleCDBeginTime);
  Take(info, "stageid", g_Hero.idStage);
  Take(info, "selltype", g_GuaJi.guajisell);
  g_Teams.fightteamidx = 1;
  g_GuaJi.BreakStagePrize = reply["BreakStagePrize"].As<std::set<int>>();
  g_GuaJiPanel.OnRefresh();
  const bool isFirst = !StageManager;
  if (isFirst) g_MsgStage.EnterIdleStage();
  if (!isFirst || !g_Hero.isCreateLogin) QueryGuaJiPrize(1);
}
