#include "data/questtables.h"

namespace {

std::vector<const QuestTemplate*> OpenQuests(QUEST_MODE::Type mode, int level,
                                             const Template::HasPassed& hasPassed) {
  auto quests = FindAll<&QuestTemplate::mode>(mode);
  std::erase_if(quests, [&](const QuestTemplate* quest) {
    return quest->needLevel > level || (quest->needStageEntries && !hasPassed(quest->needStageEntries));
  });
  return quests;
}

}  // namespace

namespace Template {

std::vector<const QuestTemplate*> GetCanDailyQuestTemplates(int level, const HasPassed& hasPassed) {
  return OpenQuests(QUEST_MODE::QUEST_MODE_Daily, level, hasPassed);
}
std::vector<const QuestTemplate*> GetCanAchieveQuestTemplates(int level, const HasPassed& hasPassed) {
  return OpenQuests(QUEST_MODE::QUEST_MODE_Achieve, level, hasPassed);
}

}  // namespace Template
