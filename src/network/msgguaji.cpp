#include "network/msgguaji.h"

#include "battle/guaji.h"
#include "battle/stagemanager.h"
#include "data/constanttemplate.h"
#include "host/panels.h"
#include "lib/clock.h"
#include "logic/hero.h"
#include "logic/idleincome.h"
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

void CMsgGuaJi::OnNewDay() { g_IdleIncome.SpeedUpTimes = 0; }

/// Vitality comes back while nothing takes it.
void CMsgGuaJi::OnSecond(double) {
  if (g_Hero.GetLevel() >= ConstantTemplate.WingLimit && !g_GuaJi.isMainHeroMode &&
      g_WingMgr.vitalityBack.Return(g_WingMgr.vitality, g_WingMgr.GetVitalityLimit(),
                                    ConstantTemplate.BUFF_ENERGY_FREQUENCY))
    DrawWindows();
}

void CMsgGuaJi::Process(const Json& reply) {
  switch (reply["Action"].Int()) {
    case PRIZE:
      if (reply["IsLogin"].Int() == 1) g_OffLineReward.OpenPanel(reply, reply["lefttime"].AsNumber());
      else g_GuaJiPanel.OnRewardReturn(reply["ShowPrize"]);
      break;
    case SPEED_UP: g_IdleIncome.OnSpeedUp(); break;
    case INFO_BASE: ProcessInfo(reply); break;
    case SELL_SET: Take(reply, "type", g_IdleIncome.guajisell); break;
    case GUAJISPEEDINFO:
      Take(reply, "Energy", g_WingMgr.vitality);
      if (Timer next; Take(reply, "awayendtime", next)) g_WingMgr.vitalityBack.SetNext(next);
      if (Json rewards = reply["buffprize"]) g_IdleIncome.SetSpeedRewards(rewards.As<Items>());
      g_GuaJi.SetMainHeroMode(reply["bufftime"].Number());
      break;
    case GUAJISPEED:
      if (int price = ConstantTemplate.LimitLessHouliValueGuijiBuff; price > 0) g_WingMgr.vitality %= price;
      if (Json time = reply["lasttime"]) {
        g_GuaJi.SetMainHeroMode(time.Number());
        g_WingMgr.vitalityBack.Rest(time.Number());
      }
      break;
    case GUAJISPEEDOVER: g_GuaJi.SetMainHeroMode(0); break;
    case GUAJISPEED_AWARDNWE:
      ShowRewards(reply["item"].As<Items>());
      g_IdleIncome.GuaJiSpeedRewards.clear();
      break;
    case GUAJISPEED_AWARDNWEOVER:
      if (Json rewards = reply["ShowPrize"]) g_IdleIncome.SetSpeedRewards(rewards.As<Items>());
      break;
    case GUAJISTAGE_AWARD:
      if (Json type = reply["type"]) g_IdleIncome.BreakStagePrize.insert(type.As<int>());
      break;
  }
}

/// The server tells it after the login, and whenever it changes by more than the client can know.
void CMsgGuaJi::ProcessInfo(const Json& reply) {
  Json info = reply["Info"];
  Take(info, "times", g_IdleIncome.SpeedUpTimes);
  Take(info, "count", g_IdleIncome.TotleUpTimes);
  Take(info, "stagecdtime", g_GuaJi.BattleCDBeginTime);
  Take(info, "stageid", g_Hero.idStage);
  Take(info, "selltype", g_IdleIncome.guajisell);
  g_Teams.fightteamidx = 1;
  g_IdleIncome.BreakStagePrize = reply["BreakStagePrize"].As<std::set<int>>();
  const bool isFirst = !StageManager;
  if (isFirst) g_MsgStage.EnterIdleStage();
  if (!isFirst || !g_Hero.isCreateLogin) QueryGuaJiPrize(1);
}
