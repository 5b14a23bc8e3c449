#pragma once

#include "data/template.h"

/// Remarks of the main character (types 1 and 2, by profession), of heroes in the idle fight when they attack
/// (4) or have won (5), and of the two fighters of a trial (6, 7).
struct CharacterChatTemplate {
  int entry;
  int type;
  int timeLimit;  ///< part of the day, 0 for any: 1 from 6 h, 2 from 11, 3 from 14, 4 from 18, 5 from 0
  std::string content;
  int sound;
  double soundtime;  ///< seconds until the next remark
};
