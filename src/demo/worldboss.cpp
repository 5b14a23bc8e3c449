// The world boss. One comes every noon and stays for half an hour, if nobody kills him before.
#include "data/constanttemplate.h"
#include "data/template/creaturetemplate.h"
#include "demo/others.h"
#include "demo/player.h"
#include "network/msgworldboss.h"

namespace Demo {

namespace {

constexpr int kModel = 1290101;
constexpr int kHour = 12;
constexpr double kStays = 1800;
constexpr double kBlood = 40'000'000, kOthers = 8000;  ///< and what other players do to him in a second

struct Boss {
  double came = 0;
  std::int64_t damage = 0;  ///< that the player has done to him
  int inspire = 0, isauto = 0;
};
Kept<Boss> boss("worldboss");

std::int64_t lastDamage = 0;

Appointment Visits() { return {kHour, FirstLogin()}; }
double Since() { return Now() - Visits().Last(); }

/// A boss who isn't there is whole.
double Blood() {
  return Since() < kStays ? std::max(kBlood - double(boss->damage) - Since() * kOthers, 0.0) : kBlood;
}

/// The next one has come.
void LookAtClock() {
  if (const double came = Visits().Last(); came != boss->came) *boss = {.came = came, .isauto = boss->isauto};
}

bool Stays() { return Since() < kStays && Blood() > 0; }

void Announce() {
  LookAtClock();
  if (Stays()) Send(WORLDBOSS, 40, {{"remaintime", kStays - Since()}});
}
const AtLogin tell(Announce);
const Meanwhile fightOn(10, [] {
  if (Visits().Last() != boss->came)
    Announce();
  else if (Stays())
    Send(WORLDBOSS, 34, {{"Blood", Blood()}});
});

int Rank() { return boss->damage ? 2 + int(9'000'000 / (boss->damage + 1'000'000)) : 0; }
double Share() { return double(boss->damage) * 100 / kBlood; }

const Answers info(WORLDBOSS, 31, [](Json ask) {
  LookAtClock();
  Reply(ask, {{"infos",
               {{"level", 60},
                {"totalblood", kBlood},
                {"blood", Blood()},
                {"type", Stays() ? 2 : 1},
                {"remaintime", Stays() ? kStays - Since() : Visits().Next() - Now()},
                {"Inspire", boss->inspire},
                {"Killer", 0}}},
              {"MyRank", Rank()},
              {"MyInfo", {{"isauto", boss->isauto}}}});
});

const Answers fight(WORLDBOSS, 32, [](Json ask) {
  LookAtClock();
  const auto* figure = FindBy<&CreatureTemplate::avatarEntry>(kModel);
  if (!Stays()) return Refuse(ask);
  const Side team = OwnTeam();
  Message record =
      Fight(team, {{2, {figure ? figure->entry : 1015, PowerOf(team) * 3, Blood() / kBlood}}}, 8);
  record["EnemyInfo"] = {{"Name", "世界BOSS"}};
  lastDamage = DamageIn(record) * (100 + boss->inspire) / 100;
  Reply(ask, {{"Info", record}});
});

const Answers over(WORLDBOSS, 33, [](Json ask) {
  if (lastDamage <= 0) return Refuse(ask);
  boss->damage += lastDamage;
  const Items prize{{10003, 5, 0}, {kGold, 2000, 0}};
  Give(prize);
  Send(WORLDBOSS, 34, {{"Blood", Blood()}, {"Glory", boost::json::array()}});
  Send(WORLDBOSS, 20, {{"damage", std::exchange(lastDamage, 0)}, {"prize", {{"10003", 5}}}, {"gold", 2000}});
});

const Answers inspire(WORLDBOSS, 22, [](Json ask) {
  if (!Pay({{kDiamond, ConstantTemplate.WorldBossInspireDiamond, 0}})) return Refuse(ask);
  boss->inspire += 10;
  Reply(ask, {{"Inspire", boss->inspire}});
});

const Answers ranking(WORLDBOSS, 25, [](Json ask) {
  boost::json::array players;
  for (int rank = 1; rank <= 5; ++rank)
    players.push_back({{"icon", 1 + rank % 2},
                       {"name", OtherPlayer(60 * (rank - 1)).name},
                       {"level", 130 - rank * 7},
                       {"DamagePrecent", 21.5 / rank},
                       {"rank", rank}});
  Message info{{"rank", players}};
  if (boss->damage) info["myrank"] = {{"rank", Rank()}, {"DamagePrecent", Share()}};
  Reply(ask, {{"info", info}});
});

const Answers clearWait(WORLDBOSS, 35, [](Json ask) {
  Pay({{kDiamond, ConstantTemplate.WorldBossCountDownDiamond, 0}}) ? Reply(ask) : Refuse(ask);
});

const Answers fightAlone(WORLDBOSS, 36, [](Json ask) {
  boss->isauto = ask["IsAuto"].As<int>();
  Reply(ask, {{"IsAuto", boss->isauto}});
});

}  // namespace

}  // namespace Demo
