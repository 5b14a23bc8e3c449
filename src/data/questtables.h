// Quests that are open to a player.
#pragma once

#include <functional>

#include "data/template/questtemplate.h"

namespace Template {

/// The daily quests for a player of that level, and for the stages that he has passed.
using HasPassed = std::function<bool(int stage)>;
std::vector<const QuestTemplate*> GetCanDailyQuestTemplates(int level, const HasPassed& hasPassed);
/// The same for achievements.
std::vector<const QuestTemplate*> GetCanAchieveQuestTemplates(int level, const HasPassed& hasPassed);

/// The reward for a player of that profession, 0 for none. Most quests have one for all.
int GetQuestPrizeID(const QuestTemplate& quest, int profession);

}  // namespace Template
