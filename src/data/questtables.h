// Quests that are open to the player.
#pragma once

#include "data/template/questtemplate.h"

namespace Template {

/// The daily quests for the player's level and the stages that he has passed.
std::vector<const QuestTemplate*> GetCanDailyQuestTemplates();
/// The same for achievements.
std::vector<const QuestTemplate*> GetCanAchieveQuestTemplates();

}  // namespace Template
