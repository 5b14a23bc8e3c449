// Motorcycle runs: what the day's best one brings, and the week's ranking.
#include <cmath>

#include "data/constanttemplate.h"
#include "data/datadef.h"
#include "data/shoptables.h"
#include "data/template/dailyprizemotocycletemplate.h"
#include "demo/others.h"
#include "demo/player.h"
#include "logic/motor.h"
#include "network/msgmotor.h"

namespace Demo {

namespace {

constexpr int RUN_REFUSED = 7, NEW_WEEK = 8, kRiders = 12;
constexpr double kWeek = 7 * 86400;

struct Garage {
  int used = 0, bought = 0;  ///< runs of today
  std::int64_t best = 0, weekBest = 0;
  double week = 0;
  std::set<int> prizes;
};
Kept<Garage> garage("motorcycle");

int Left() { return ConstantTemplate.MotorDailyTime + garage->bought - garage->used; }

/// True when another week has begun since the last look.
bool LookAtWeek() {
  const double week = std::floor(Now() / kWeek);
  if (std::exchange(garage->week, week) == week) return false;
  garage->weekBest = 0;
  return true;
}

const AtLogin tell([] {
  LookAtWeek();
  Send(ATTR, 5, {{"data", {{"motocycle_num", Left()}}}});
  Send(MOTOR, 1,
       {{"Info",
         {{"bestscore", garage->best},
          {"prize", ToJson(garage->prizes)},
          {"bestscoreweek", garage->weekBest},
          {"buy_num", garage->bought}}}});
});

const AtNewDay begin([] {
  garage->used = garage->bought = 0;
  garage->best = 0;
  garage->prizes.clear();
  if (LookAtWeek()) Send(MOTOR, NEW_WEEK);
});

const Answers run(MOTOR, 2, [](Json ask) {
  if (Left() <= 0) return Send(MOTOR, RUN_REFUSED);
  const std::int64_t score = ask["score"].Int();
  ++garage->used;
  garage->best = std::max(garage->best, score);
  garage->weekBest = std::max(garage->weekBest, score);
  Reply(ask, {{"Info", {{"motocycle_num", Left()}, {"bestscore", garage->best}, {"score", score}}}});
});

const Answers claim(MOTOR, 4, [](Json ask) {
  const auto* prize = FindBy<&DailyprizeMotocycleTemplate::score>(ask["score"].As<int>());
  if (!prize || garage->best < prize->score || !garage->prizes.insert(prize->pos).second) return Refuse(ask);
  Give(prize->price);
  Reply(ask, {{"pos", prize->pos}});
});

const Answers ranking(MOTOR, 6, [](Json ask) {
  std::vector<MotorRider> riders;
  for (int place = 0; place < kRiders; ++place)
    riders.push_back({OtherPlayer(Id{60} * (place + 7)).name, 6400 - 480 * place});
  const auto isBehind = [](const MotorRider& rider) { return rider.bestscoreweek < garage->weekBest; };
  const auto mine = std::ranges::find_if(riders, isBehind);
  const int rank = garage->weekBest ? int(mine - riders.begin()) + 1 : 0;
  if (rank) riders.insert(mine, {me->nickname, garage->weekBest});
  Reply(ask, {{"Info", {{"list", ToJson(riders)}, {"myrank", rank}, {"mybestscore", garage->weekBest}}}});
});

const Answers buy(MOTOR, 9, [](Json ask) {
  if (!Pay({{kDiamond, Template::GetDiamondCost(Diamond_Cast_Type::MotorStageBuy, garage->bought + 1)}}))
    return Refuse(ask);
  ++garage->bought;
  Reply(ask, {{"motocycle_num", Left()}, {"buy_num", garage->bought}});
});

}  // namespace

}  // namespace Demo
