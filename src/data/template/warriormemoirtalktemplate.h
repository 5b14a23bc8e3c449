#pragma once

#include "data/template.h"

/// What these heroes say.
struct WarriorMemoirTalkTemplate {
  int entry;
  int talkid;  ///< `type` of WarriorMemoirTemplate
  std::string msg;
  std::string cehuayong;  ///< a note of the designers
};
