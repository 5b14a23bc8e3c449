// Stages, stories and the loading screen where reading their tables takes more than a look-up.
#pragma once

#include "data/template/stageactivitytemplate.h"
#include "data/template/story.h"

namespace Template {

/// The kind of daily stages that a stage belongs to; 0 when it is none.
int GetStageActivityTypeByStageID(int stage);
/// The player's level opens at least one kind of daily stages.
bool IsStageActivityOpen(int level);

/// A conversation from its first line up to the one after which something happens, or to its end.
std::vector<const Story*> GetStoryTalk(int firstLine);

/// A tip for the loading screen, drawn from those for the player's level.
std::string GetLoadingInfo(std::optional<int> level);

}  // namespace Template
