#pragma once

#include "data/template.h"

/// The rules of the ladder; there is only row 1.
struct PkDefineTemplate {
  int entry;
  int pkTimes;  ///< matches a day
  int winScore, loseScore;
  Items winPrize;
  int Warrior1, Warrior2, Warrior3, Warrior4, Warrior5;  ///< further points for winning with so few heroes
};
