/*
 * Selects the quests open to a player and the prize that fits a profession. The daily and
 * achievement lists share OpenQuests and differ only in the mode they pass.
 */
#include "data/questtables.h"

#include <algorithm>

namespace {

std::vector<const QuestTemplate*> OpenQuests(QUEST_MODE::Type mode, int level,
                                             const Template::HasPassed& hasPassed) {
  // auto makes a copy here, so erasing leaves the list that FindAll returned untouched.
  auto quests = FindAll<&QuestTemplate::mode>(mode);
  std::erase_if(quests, [&](const QuestTemplate* quest) {
    // needStageEntries 0 means no stage is required, and hasPassed is then not called. Otherwise
    // it must hold a function, since calling an empty one throws.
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

int GetQuestPrizeID(const QuestTemplate& quest, int profession) {
  constexpr int kProfessions[] = {111004, 111006, 111008};
  const auto own = std::ranges::find(kProfessions, profession);
  // The position in this list is the index into prizeID: 111006 gives 1, and an unknown profession
  // gives 0.
  const std::size_t position = own == std::end(kProfessions) ? 0 : std::size_t(own - kProfessions);
  if (position < quest.prizeID.size()) return quest.prizeID[position];
  // A quest with a single prize serves all professions through this fallback.
  return quest.prizeID.empty() ? 0 : quest.prizeID[0];
}

}  // namespace Template
