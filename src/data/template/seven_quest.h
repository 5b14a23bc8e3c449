#pragma once

#include "data/template.h"

/// The carnival's quests, its packs for diamonds, and what finished quests bring in all.
struct seven_quest {
  int id;
  int days;  ///< 1 to 7; 0 and 8 for what finished quests bring
  int entry;
  std::string name;  ///< of the tab
  int type;          ///< QUEST_TYPE, or 79 for a pack
  int typeEntry;     ///< orders the day's tabs
  int mode;
  int times;  ///< the goal; a stage, or a rank
  int limit;  ///< tells apart what the server counts of one type
  Items prizeID;
  int diamond, costPrice;  ///< of a pack, now and before
  std::string desc;
  int button;     ///< 1: a way leads there; 2: a pack
  int isShow;     ///< 0: how far he is stays hidden
  int shielding;  ///< 1: not in this version of the game
};
