#include "demo/carnival.h"

#include "data/template/questtemplate.h"
#include "data/template/seven_quest.h"
#include "demo/payment.h"
#include "demo/player.h"
#include "network/msgquest.h"

namespace Demo {

namespace {

constexpr int kDays = 7, kPack = 79, kAchievement = 80;

struct Carnival {
  std::vector<int> charges = std::vector<int>(kDays);  ///< by day
  std::set<int> claimed;
};
Kept<Carnival> carnival("carnival");

/// What he has reached, for each of the seven days.
std::vector<int> Times(int type) {
  switch (type) {
    case QUEST_TYPE::QUEST_TYPE_UpHeroLevel:
      return std::vector<int>(kDays, me->level);
    case QUEST_TYPE::QUEST_TYPE_KillCreature:
      return std::vector<int>(kDays, StagesPassed());
    case QUEST_TYPE::QUEST_DAILY_CHARGE:
      return carnival->charges;
  }
  return std::vector<int>(kDays);
}

JsonValue Records() {
  std::map<int, std::set<int>> claimed;
  for (const seven_quest& quest : Rows<seven_quest>()) {
    auto& ofType = claimed[quest.type];
    if (carnival->claimed.contains(quest.id)) ofType.insert(quest.id);
  }
  boost::json::array records;
  for (const auto& [type, quests] : claimed)
    records.push_back(
        {{"type", type}, {"limit", 0}, {"times", ToJson(Times(type))}, {"isget", ToJson(quests)}});
  return records;
}

bool IsDone(const seven_quest& quest) {
  if (quest.type == kPack) return carnival->claimed.contains(quest.id);
  return Times(quest.type)[std::size_t(quest.days - 1)] >= quest.times;
}

int Finished() {
  int finished = 0;
  for (const seven_quest& quest : Rows<seven_quest>())
    finished += quest.type != kAchievement && quest.days <= DayNumber() && IsDone(quest);
  return finished;
}

const AtLogin tell(
    [] {
      if (DayNumber() > kDays) return;
      Send(QUEST, 16, {{"remaintime", LeftOfRound(kDays)}, {"day", DayNumber()}, {"quest", Records()}});
    },
    AtLogin::Place);

const AtPurchase count([](int yuan) {
  if (DayNumber() > kDays) return;
  carnival->charges[std::size_t(DayNumber() - 1)] += yuan;
  TellCarnival();
});

const Answers claim(QUEST, 18, [](Json ask) {
  auto* quest = Find<seven_quest>(ask["idquest"].As<int>());
  if (!quest || quest->days > DayNumber() || carnival->claimed.contains(quest->id)) return Refuse(ask);
  const bool isPaid = quest->type == kPack          ? Pay({{kDiamond, quest->diamond}})
                      : quest->type == kAchievement ? Finished() >= quest->times
                                                    : IsDone(*quest);
  if (!isPaid) return Refuse(ask);
  carnival->claimed.insert(quest->id);
  Reward(quest->prizeID);
  TellCarnival();
  Reply(ask);
});

}  // namespace

void TellCarnival() { Send(QUEST, 17, {{"quest", Records()}}); }

}  // namespace Demo
