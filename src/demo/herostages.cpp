// The stories of the heroes: their stages, the stars, and the gifts for three of them.
#include "data/datadef.h"
#include "data/itemtables.h"
#include "data/shoptables.h"
#include "data/template/stagetemplate.h"
#include "data/template/warriormemoirtemplate.h"
#include "demo/fight.h"
#include "demo/player.h"
#include "network/msgherostage.h"

namespace Demo {

namespace {

constexpr int kAttempts = 5;

/// Named as the server tells it.
struct Record {
  int stageid = 0, star = 0, isget = 0;
};
struct Stories {
  std::map<int, Record> records;
  int fought = 0, bought = 0;  ///< today
};
Kept<Stories> stories("herostages");

const WarriorMemoirTemplate* fought = nullptr;
Duel duel;

int Left() { return std::max(kAttempts + stories->bought - stories->fought, 0); }

const AtLogin tell([] {
  boost::json::array records;
  for (const auto& [stage, record] : stories->records) records.push_back(ToJson(record));
  Send(HEROSTAGE, 1,
       {{"restTimeschall", Left()},
        {"memchallTimesUp", kAttempts},
        {"memoirchall_times", stories->bought},
        {"stardata", records}});
});
const AtNewDay begin([] { stories->fought = stories->bought = 0; });

/// What the fight has met: few rounds, enough health, nobody lost.
std::vector<int> Judge(const Message& fight, const std::vector<std::pair<int, int>>& conditions) {
  double all = 0, left = 0;
  int fallen = 0;
  const Json team(fight.at("Team")), after(fight.at("LeftHPs"));
  for (int slot = 1; slot <= 6; ++slot) {
    const std::string key = std::to_string(slot);
    if (!team[key]) continue;
    all += team[key]["HP"].Number(), left += after[key].Number();
    fallen += after[key].Number() <= 0;
  }
  std::vector<int> met;
  for (auto [kind, value] : conditions)
    met.push_back(IsWon(fight) && (kind == 1   ? std::ssize(fight.at("Fight").as_object()) <= value
                                   : kind == 2 ? left * 100 >= all * value
                                               : fallen < value));
  return met;
}

const Answers challenge(HEROSTAGE, 4, [](Json ask) {
  const int id = ask["stageId"].As<int>();
  const auto* story = FindBy<&WarriorMemoirTemplate::stageid>(id);
  const auto* stage = Find<StageTemplate>(id);
  if (!story || !stage || !Left()) return Refuse(ask);
  const Side enemies = Monsters({story->creatureid, 1012, 1013}, 20'000 + 6000.0 * story->entry);
  const Message fight = duel.Begin(enemies, story->name);
  fought = story;
  stories->fought += IsWon(fight);  // a defeat costs no attempt
  const std::vector<int> met = Judge(fight, stage->stagestars);
  Message answer{{"StageId", id},
                 {"star", ToJson(met)},
                 {"restchalltimes", Left()},
                 {"challengeuplimit", kAttempts},
                 {"Info", fight}};
  if (IsWon(fight)) {
    Record& record = stories->records[id];
    record.stageid = id, record.star = std::max(record.star, int(std::ranges::count(met, 1)));
  }
  Reply(ask, answer);
});

const Answers finish(HEROSTAGE, 5, [](Json ask) {
  if (!duel.TakeVictory()) return Refuse(ask);
  const Items items = Template::GetRewardItems(fought->stageReward, me->level);
  Give(items);
  Reply(ask, {{"result", {{"items", Summed(items)}}}});
});

const Answers buy(HEROSTAGE, 7, [](Json ask) {
  const int price = Template::GetDiamondCost(Diamond_Cast_Type::HeroStageChallenge, stories->bought + 1);
  if (!Pay({{kDiamond, price, 0}})) return Refuse(ask);
  ++stories->bought;
  Reply(ask, {{"UserInfo",
               {{"restTimeschall", Left()},
                {"challengeuplimit", kAttempts},
                {"memoirchall_times", stories->bought}}}});
});

const Answers gift(HEROSTAGE, 9, [](Json ask) {
  const int id = ask["stageId"].As<int>();
  const auto* story = FindBy<&WarriorMemoirTemplate::stageid>(id);
  Record& record = stories->records[id];
  if (!story || record.star < 3 || record.isget) return Refuse(ask);
  record.isget = 1;
  Reply(ask, {{"Info", {{"stageId", id}, {"isget", 1}}}});
  Reward(story->starPrice);
});

}  // namespace

}  // namespace Demo
