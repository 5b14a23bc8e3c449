// The daily stages: each kind is open on its days, and can be fought a few times.
#include "data/datadef.h"
#include "data/stagetables.h"
#include "data/template/stageactivitytemplate.h"
#include "data/template/stagetemplate.h"
#include "data/template/stageviptemplate.h"
#include "demo/deeds.h"
#include "demo/fight.h"
#include "demo/payment.h"
#include "demo/player.h"
#include "logic/dailyactivity.h"
#include "network/msgactivitystage.h"
#include "network/msgstage.h"

namespace Demo {

namespace {

struct Daily {
  std::map<int, int> fought;  ///< today, by kind
  std::vector<int> passed;
};
Kept<Daily> daily("daily");

int stage = 0;  // that is being fought
Duel duel;

bool IsOpen(const StageActivityTemplate& kind) {
  const int today = Date().tm_wday ? Date().tm_wday : 7;
  return std::ranges::find(kind.openDay, today) != kind.openDay.end();
}

int LeftOf(const StageActivityTemplate& kind) {
  return std::max(kind.challengeCount - daily->fought[kind.type], 0);
}

Message Kinds() {
  Message open, left;
  for (const StageActivityTemplate& kind : Rows<StageActivityTemplate>()) {
    open[std::to_string(kind.type)] = IsOpen(kind);
    left[std::to_string(kind.type)] = {LeftOf(kind), 0};
  }
  return {{"openType", open}, {"stageInfo", left}};
}

const AtLogin tell([] {
  Message all = Kinds();
  all["passIds"] = ToJson(daily->passed);
  Send(ACTIVITY, 1, all);
});
const AtNewDay begin([] { daily->fought.clear(); });
const Answers refresh(ACTIVITY, 6, [](Json ask) { Reply(ask, {{"OpenInfo", Kinds()}}); });
const Answers open(ACTIVITY, 7, [](Json ask) { Reply(ask, {{"OpenInfo", Kinds()}}); });

/// How strong players can be by a level.
std::int64_t PowerAt(int level) { return std::int64_t{level} * std::min(4000, 85 * level); }

const StageActivityTemplate* KindOf(int id) {
  return FindBy<&StageActivityTemplate::type>(Template::GetStageActivityTypeByStageID(id));
}

const Answers challenge(STAGE, 62, [](Json ask) {
  const int id = ask["stageid"].As<int>();
  const auto* row = Find<StageTemplate>(id);
  const auto* kind = KindOf(id);
  if (!row || !kind || !IsOpen(*kind) || !LeftOf(*kind)) return Refuse(ask);
  stage = id;
  Did(QUEST_DAILY_ACTIVITY);
  const auto asked = std::ranges::find(kind->stageEntries, id, &std::pair<int, int>::first);
  // The first is for whoever has just come so far, and each further one for who has raised his heroes as well.
  const bool isFirst = asked == kind->stageEntries.begin();
  const double power =
      isFirst ? double(PowerAt(kind->needLevel)) / 10 : 1.15 * double(PowerAt(asked->second));
  Send(STAGE, 60, {{"Info", duel.Begin(Monsters({1015, 1012, 1013}, power), row->title, row->round)}});
});

/// From some VIP levels on there is more of it, and for owners of a card.
double MultipleOf(int id, int kind) {
  const auto* more = FindBy<&StageVipTemplate::stageid>(id);
  if (!more) return 1;
  const bool isBest = kind == CDailyActivity::Material   ? HasCard(WelfCard_Type::Month)
                      : kind == CDailyActivity::Medicine ? HasCard(WelfCard_Type::Week)
                                                         : me->viplv >= more->vip3;
  return isBest ? more->multiple3 : me->viplv >= more->vip2 ? more->multiple2 : 1;
}

const Answers finish(STAGE, 63, [](Json ask) {
  const auto* row = Find<StageTemplate>(stage);
  const auto* kind = KindOf(stage);
  const bool isWon = duel.TakeVictory();
  if (!row || !kind || !(isWon || kind->type == CDailyActivity::Gold)) return Refuse(ask);
  ++daily->fought[kind->type];
  if (isWon && std::ranges::find(daily->passed, stage) == daily->passed.end()) daily->passed.push_back(stage);
  std::map<Id, std::int64_t> won;
  Items given;
  for (const Item& item : row->dropEntries) {
    won[item.id] += item.count;
    given.push_back({item.id, std::int64_t(double(item.count) * MultipleOf(stage, kind->type)), 0});
  }
  Give(given);
  Send(STAGE, 61, {{"result", {{"items", ToJson(won)}, {"activecount", LeftOf(*kind)}}}});
  stage = 0;
});

}  // namespace

}  // namespace Demo
