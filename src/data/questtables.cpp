#include "data/questtables.h"

#include "logic/datapool.h"
#include "logic/hero.h"

namespace {

std::vector<const QuestTemplate*> OpenQuests(QUEST_MODE::Type mode) {
  auto quests = FindAll<&QuestTemplate::mode>(mode);
  std::erase_if(quests, [](const QuestTemplate* quest) {
    return quest->needLevel > g_Hero.GetLevel() ||
           (quest->needStageEntries && !g_DataPool.IsStageOpen(quest->needStageEntries));
  });
  return quests;
}

}  // namespace

namespace Template {

std::vector<const QuestTemplate*> GetCanDailyQuestTemplates() {
  return OpenQuests(QUEST_MODE::QUEST_MODE_Daily);
}
std::vector<const QuestTemplate*> GetCanAchieveQuestTemplates() {
  return OpenQuests(QUEST_MODE::QUEST_MODE_Achieve);
}

}  // namespace Template
