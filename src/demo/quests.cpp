// The main quests one after the other, the day's quests, achievements, what rebirths ask for, and the
// activity that opens chests.
#include "data/itemtables.h"
#include "data/template/activitypointtemplate.h"
#include "data/template/questachievetemplate.h"
#include "data/template/questtemplate.h"
#include "data/template/weekactivitypointtemplate.h"
#include "data/warriortables.h"
#include "demo/deeds.h"
#include "demo/equip.h"
#include "demo/heroes.h"
#include "demo/player.h"
#include "lib/lookup.h"
#include "logic/questsystem.h"
#include "network/msgachievement.h"
#include "network/msglive.h"
#include "network/msgquest.h"

namespace Demo {

namespace {

using namespace QUEST_TYPE;

constexpr Id kActivity = 15, kAchievement = 24;

struct Quests {
  std::map<int, int> counts;  ///< of today's deeds, by the kind of quest
  std::map<int, int> ever;    ///< the same in all
  std::set<int> claimed, achieved;
  int liveness = 0, liveweek = 0, achieve = 0;
  std::set<int> daily, weekly, chests;
  int main = 0;     ///< the main quest that he has handed in last
  int smelted = 0;  ///< pieces, in all
};
Kept<Quests> quests("quests");

const std::map<std::pair<int, int>, std::vector<int>> kDeeds{
    {{3, 60}, {QUEST_TYPE_KillCreature}},
    {{3, 61}, {}},  // a stage has been won
    {{301, 3}, {QUEST_GUAJI_SPEED}},
    {{134, 2}, {QUEST_TYPE_EquipStrengthen}},
    {{134, 35}, {QUEST_TYPE_EquipStrengthen}},
    {{127, 3}, {QUEST_NET_SEARCH}},
    {{127, 4}, {QUEST_NET_SEARCH}},
    {{120, 8}, {QUEST_ARENA}},
    {{120, 12}, {QUEST_TYPE_PVPWinCount}},
    {{3, 62}, {QUEST_DAILY_ACTIVITY}},
    {{17, 32}, {QUEST_BOSS}},
    {{17, 36}, {QUEST_BOSS}},
    {{131, 21}, {QUEST_TYPE_MoneyTreasure}},
    {{109, 11}, {QUEST_TYPE_MoneyTreasure}},
    {{138, 16}, {QUEST_CLUB_INVEST}},
    {{138, 85}, {QUEST_CLUB_BATTLE}},
    {{107, 66}, {QUEST_POURCARD_NUMS}},
    {{145, 12}, {QUEST_PLUNDER_NUMS, QUEST_PLUNDER_DIAMONDNUMS}},
    {{145, 3}, {QUEST_PLUNDER_NUMS, QUEST_PLUNDER_DIAMONDNUMS}},
    {{130, 3}, {QUEST_EXPEDITION}},
    {{140, 18}, {QUEST_PKACTIVITY}},
    {{158, 3}, {QUEST_LORDCRUSADE}},
    {{159, 12}, {QUEST_MAGICSCOOL}},
    {{160, 2}, {QUEST_MOTOR}},
    {{1004, 2}, {QUEST_DAILY_TALKWORLDCHANNEL}},
};

const QuestTemplate* MainQuest() {
  for (const QuestTemplate& quest : Rows<QuestTemplate>())
    if (quest.mode == QUEST_MODE::QUEST_MODE_Main && quest.idPrevQuest == quests->main) return &quest;
  return nullptr;
}

/// How far he has come with what any other quest than those of the day asks for.
int Reached(const QuestTemplate& quest) {
  auto heroesFrom = [](int level) {
    return std::ranges::count_if(heroes->all, [=](const auto& hero) { return hero.second.level >= level; });
  };
  auto heroesAsGoodAs = [](int quality) {
    return std::ranges::count_if(heroes->all, [=](const auto& hero) {
      auto* card = Template::GetWarriorCardTemplate(hero.first);
      return card && card->quality >= quality;
    });
  };
  switch (quest.type) {
    case QUEST_TYPE_UpHeroLevel: return me->level;
    case QUEST_TYPE_KillCreature: return StagesPassed() >= quest.typeData;
    case QUEST_TYPE_equipintensify: return SlotsEnhancedTo(quest.typeData);
    case QUEST_EQUIP_ADVANCE_NUMS: return SlotsAdvancedTo(quest.typeData);
    case QUEST_WEAR_GEM_NUMS: return GemsWorn();
    case QUEST_WARRIOR_QUALITY_NUMS: return int(heroesAsGoodAs(quest.typeData));
    case QUEST_WARRIOR_LEVEL_NUMS: return int(heroesFrom(quest.typeData));
    case QUEST_TYPE_GetHero: return int(heroes->all.size());
    case QUEST_LAYEROUT_NUMS: return int(std::ranges::count_if(MainTeam(), [](Id hero) { return hero > 0; }));
    case QUEST_WEAR_EQUIP_NUMS:
      return int(
          std::ranges::count_if(equipment->pieces, [](const auto& piece) { return piece.second.iswear; }));
  }
  return TimesDone(quest.type);
}

/// Main quests come one after the other, and nobody here gives side quests.
bool IsKept(const QuestTemplate& quest) {
  if (quest.mode == QUEST_MODE::QUEST_MODE_Main) return &quest == MainQuest();
  return quest.mode != QUEST_MODE::QUEST_MODE_Branch;
}

CQuestData StateOf(const QuestTemplate& quest) {
  const bool isDaily = quest.mode == QUEST_MODE::QUEST_MODE_Daily;
  const int count = std::min(isDaily ? quests->counts[quest.type] : Reached(quest), quest.typeDataCount);
  const bool isOver = (isDaily ? quests->claimed : quests->achieved).contains(quest.id);
  return {quest.id,
          isOver                         ? QUEST_STATUS::STATUS_OVER
          : count >= quest.typeDataCount ? QUEST_STATUS::STATUS_COMPLETE
                                         : QUEST_STATUS::STATUS_IMCOMPLETE,
          count};
}

std::map<int, CQuestData> told;  ///< what the client knows

void Tell() {
  std::vector<CQuestData> news;
  for (const QuestTemplate& quest : Rows<QuestTemplate>()) {
    if (!IsKept(quest)) continue;
    const CQuestData state = StateOf(quest);
    if (std::exchange(told[quest.id], state) != state) news.push_back(state);
  }
  if (!news.empty()) Send(QUEST, 1, {{"questInfo", ToJson(news)}});
}

void TellPoints() {
  Send(LIVE, 1,
       {{"liveness", quests->liveness},
        {"liveweek", quests->liveweek},
        {"daily", ToJson(quests->daily)},
        {"weekly", ToJson(quests->weekly)}});
  Send(ATTR, 1, {{"achieve", quests->achieve}});
}

/// Points lie among the rewards.
const Takes points([](Id item) { return item == kActivity || item == kAchievement; },
                   [](Id item, std::int64_t count) {
                     if (item == kAchievement) quests->achieve += int(count);
                     else quests->liveness += int(count), quests->liveweek += int(count);
                     TellPoints();
                   });

void TellChests() {
  boost::json::array groups;
  groups.push_back(Message{{"isget", ToJson(quests->chests)}});
  Send(ACHIEVEMENT, 10, {{"Info", groups}});
}

const AtLogin tell([] {
  // Who has come some way already has done them all.
  if (HasComeFar() && !quests->main)
    while (const QuestTemplate* quest = MainQuest()) quests->main = quest->id;
  told.clear();
  Tell();
  TellPoints();
  TellChests();
});

const AtNewDay next([] {
  quests->counts.clear();
  quests->claimed.clear();
  quests->daily.clear();
  quests->liveness = 0;
  Tell();
});

const AtRound nextWeek(7, [] {
  quests->weekly.clear();
  quests->liveweek = 0;
  TellPoints();
});

const AtDeed count([](int type, int action) {
  if (auto deeds = kDeeds.find({type, action}); deeds != kDeeds.end())
    for (int kind : deeds->second) ++quests->counts[kind], ++quests->ever[kind];
  Tell();  // nearly everything may bring him further with one
});

const Answers claim(QUEST, 4, [](Json ask) {
  auto* quest = Find<QuestTemplate>(ask["idQuestType"].As<int>());
  const bool isHandedIn = quest && IsKept(*quest) && quest->mode != QUEST_MODE::QUEST_MODE_HeroChange;
  if (!isHandedIn || StateOf(*quest).QuestStatus != QUEST_STATUS::STATUS_COMPLETE) return Refuse(ask);
  if (quest->mode == QUEST_MODE::QUEST_MODE_Main) quests->main = quest->id, Tell();
  else (quest->mode == QUEST_MODE::QUEST_MODE_Daily ? quests->claimed : quests->achieved).insert(quest->id);
  if (!quest->prizeID.empty()) Reward(Template::GetRewardItems(quest->prizeID[0], me->level));
  Reply(ask, {{"ret", "true"}, {"prize", {{"idQuestType", quest->id}}}});
});

template <class Chest>
void OpenChest(Json ask, int points, std::set<int>& claimed) {
  auto* chest = Find<Chest>(ask["index"].As<int>());
  if (!chest || points < chest->point || !claimed.insert(chest->entry).second) return Refuse(ask);
  Reward(Template::GetRewardItems(chest->award, me->level));
  TellPoints();
  Reply(ask);
}
const Answers ofDay(LIVE, 2,
                    [](Json ask) { OpenChest<ActivityPointTemplate>(ask, quests->liveness, quests->daily); });
const Answers ofWeek(LIVE, 3, [](Json ask) {
  OpenChest<WeekActivityPointTemplate>(ask, quests->liveweek, quests->weekly);
});
const Answers ofAchievements(ACHIEVEMENT, 1, [](Json ask) {
  auto* chest = FindBy<&QuestAchieveTemplate::pos>(ask["pos"].As<int>());
  if (!chest || quests->achieve < chest->score || !quests->chests.insert(chest->pos).second)
    return Refuse(ask);
  Reward(Template::GetRewardItems(chest->reward, me->level));
  TellChests();
  Reply(ask);
});

}  // namespace

int TimesDone(int kind) {
  return kind == QUEST_EQUIP_RECYCLE ? quests->smelted : ValueAt(quests->ever, kind);
}

bool IsQuestDone(int id) {
  auto* quest = Find<QuestTemplate>(id);
  return quest && StateOf(*quest).QuestStatus == QUEST_STATUS::STATUS_COMPLETE;
}

void CountSmelted(int pieces) {
  quests->smelted += pieces, quests->counts[QUEST_EQUIP_RECYCLE] += pieces;
  Tell();
}

}  // namespace Demo
