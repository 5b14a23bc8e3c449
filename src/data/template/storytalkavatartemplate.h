#pragma once

#include "data/template.h"
#include "lib/vector.h"

/// How a speaker's model stands in its portrait.
struct StoryTalkAvatarTemplate {
  Id entry;
  std::string avatarPath;
  glm::vec3 guiPosition;
  float guiScale;
  glm::vec3 guiRotate;
};
