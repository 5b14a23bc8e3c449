#include "network/msgmotor.h"

#include <cmath>

#include "data/constanttemplate.h"
#include "data/gamemessage.h"
#include "logic/counters.h"
#include "logic/motor.h"

namespace {

const DailyCounter kRuns("motocycle_num", g_Motor.figthdailytime,
                         [] { return ConstantTemplate.MotorDailyTime; });

/// By kind from 1 on, with null for a kind of which there were none.
std::vector<std::optional<int>> ListOf(const std::map<int, int>& counts) {
  std::vector<std::optional<int>> list;
  for (auto [kind, count] : counts) {
    if (kind < 1 || kind > 1000) continue;
    list.resize(std::size_t(kind));
    list.back() = count;
  }
  return list;
}

/// Shows the server that the client it knows has counted. The salt is a setting that both share.
std::string Sign(const MotorRun& run) {
  return ScriptHelp::GetMd5String(ScriptHelp::GetServerConfig("MotorSalt") + std::to_string(run.hp) +
                                  std::to_string(run.score) +
                                  std::to_string(std::int64_t(std::floor(run.runAmount))));
}

}  // namespace

Request& CMsgMotor::QueryMotorStageEnd(const MotorRun& run) {
  return Ask(RUN, "hp", run.hp, "score", run.score, "runAmount", run.runAmount, "itemlist", ListOf(run.hits),
             "bornItemList", ListOf(run.born), "flag", Sign(run))
      .AlsoAnsweredBy(RUN_REFUSED);
}

Request& CMsgMotor::QueryMotorGetReward(int score) { return Ask(PRIZE, "score", score); }
Request& CMsgMotor::QueryMotorRankReward() { return Ask(RANKING); }
Request& CMsgMotor::QueryBuyMotorDaily() { return Ask(BUY); }

void CMsgMotor::Process(const Json& reply) {
  const Json info = reply["Info"];
  switch (reply["Action"].Int()) {
    case INFO:
      if (!info) break;
      g_Motor.mybestscore = info["bestscore"].Int();
      g_Motor.weekbestscore = info["bestscoreweek"].Int();
      g_Motor.buymotorfighttime = info["buy_num"].As<int>();
      g_Motor.prize = info["prize"].As<std::set<int>>();
      break;
    case RUN:
      Take(info, "motocycle_num", g_Motor.figthdailytime);
      Take(info, "bestscore", g_Motor.mybestscore);
      g_Motor.timescore = info["score"].Int();
      break;
    case RUN_REFUSED:
      g_Motor.timescore = 0;  // it does not count
      break;
    case PRIZE:
      if (reply["pos"]) g_Motor.prize.insert(reply["pos"].As<int>());
      break;
    case RANKING:
      if (Take(info, "list", g_Motor.rankInfo))
        std::erase_if(g_Motor.rankInfo, [](const MotorRider& rider) { return rider.bestscoreweek <= 0; });
      Take(info, "myrank", g_Motor.myrank);
      Take(info, "mybestscore", g_Motor.weekbestscore);
      break;
    case NEW_WEEK:
      g_Motor.rankInfo.clear();
      g_Motor.myrank = 0;
      g_Motor.weekbestscore = 0;
      break;
    case BUY:
      Take(reply, "motocycle_num", g_Motor.figthdailytime);
      Take(reply, "buy_num", g_Motor.buymotorfighttime);
      Tell("MotorDailyGetBuySucess");
      break;
  }
}

void CMsgMotor::OnNewDay() {
  g_Motor.buymotorfighttime = 0;
  g_Motor.mybestscore = 0;
  g_Motor.prize.clear();
}
