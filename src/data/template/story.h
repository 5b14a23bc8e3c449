#pragma once

#include "data/template.h"

/// Lines of dialogue. Template::GetStoryTalk reads a conversation.
struct Story {
  int id;
  int nextid;  ///< 0 ends the conversation
  int type;
  std::string dialogue;
  int Role;                 ///< speaker: 0 the player, 1 the first partner, else a creature or a hero card
  int event;                ///< not 0: something happens after this line
  std::vector<int> Roleid;  ///< to whom
};
