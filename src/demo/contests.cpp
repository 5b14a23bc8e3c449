// Who leads on the server of ./play: in levels, in fight power, in top-ups and in the contests.
#include "demo/contests.h"

#include "data/template/activeallpersontemplate.h"
#include "data/template/activescoretemplate.h"
#include "demo/others.h"
#include "demo/payment.h"
#include "demo/player.h"
#include "logic/hero.h"
#include "network/msgwelfareactivity.h"

namespace Demo {

namespace {

constexpr int kContests = 5;

struct Contests {
  std::map<int, std::int64_t> deeds;     ///< what has been done for each
  std::map<int, std::set<int>> claimed;  ///< by `pos`
};
Kept<Contests> contests("contests");

std::int64_t PointsIn(int contest) {
  auto* rules = Find<ActiveScoreTemplate>(contest);
  return rules ? contests->deeds[contest] / rules->consume * rules->score : 0;
}

void TellContest(int contest) {
  Send(WELF, 104,
       {{"activetype", contest},
        {"remain", LeftOfRound()},
        {"data", {{"score", PointsIn(contest)}, {"price", ToJson(contests->claimed[contest])}}}});
}

void TellContests() {
  Send(WELF, 38, {{"remaintime", LeftOfRound()}, {"type", kVariant}});
  Send(WELF, 40, {{"remaintime", LeftOfRound()}, {"type", kVariant}});
  Send(WELF, 63, {{"remain", LeftOfRound()}, {"type", kVariant}});
  for (int contest = 1; contest <= kContests; ++contest) TellContest(contest);
}
const AtLogin tell(TellContests);
const AtRound renew(kEventDays, [] { *contests = {}, TellContests(); });

/// Who has come some way has done something already, and finds something to claim.
const AtFirst done("contests", [] {
  if (!HasComeFar()) return;
  contests->deeds = {{1, 1'200'000}, {2, 180}, {3, 220}, {4, 480}, {5, 12}};
  TellContests();
});

const Answers levels(WELF, 39, [](Json ask) {
  Reply(ask, {{"info", Ranking("level", me->level, [](int place) { return Leader(place).level; })}});
});
const Answers powers(WELF, 41, [](Json ask) {
  const auto own = std::int64_t(g_Hero.GeMainBattle());
  Reply(ask, {{"info", Ranking("fight", own, [](int place) { return Leader(place).power; })}});
});
const Answers charges(WELF, 64, [](Json ask) {
  auto paid = [](int place) { return 1280 - 90 * place; };
  Reply(ask, {{"glory", Ranking("charge", PaidInRound(), paid)}, {"mycharge", PaidInRound()}});
});

const Answers look(WELF, 106, [](Json ask) {
  const int contest = ask["activetype"].As<int>();
  auto* rules = Find<ActiveScoreTemplate>(contest);
  if (!rules) return Refuse(ask);
  const std::int64_t own = PointsIn(contest) >= rules->minscore ? PointsIn(contest) : 0;
  auto points = [rules](int place) { return rules->minscore * (22 - place) / 10; };
  Send(WELF, 105, {{"activetype", contest}, {"rankinfo", Ranking("score", own, points)}});
});

const Answers claim(WELF, 107, [](Json ask) {
  const int contest = ask["activetype"].As<int>(), score = ask["score"].As<int>();
  auto* step = FindBy<&ActiveAllPersonTemplate::activetype, &ActiveAllPersonTemplate::score>(contest, score);
  if (!step || PointsIn(contest) < score || !contests->claimed[contest].insert(step->pos).second)
    return Refuse(ask);
  Reward(step->price);
  TellContest(contest);
  Reply(ask);
});

}  // namespace

void EarnPoints(int contest, std::int64_t deeds) {
  const std::int64_t before = PointsIn(contest);
  contests->deeds[contest] += deeds;
  if (PointsIn(contest) != before) TellContest(contest);
}

}  // namespace Demo
