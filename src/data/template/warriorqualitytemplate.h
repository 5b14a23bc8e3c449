#pragma once

#include "data/template.h"

/// How a card becomes the next one of its character.
struct WarriorQualityTemplate {
  int entry;
  int card;
  int quality;
  int nextcard;  ///< 0: the highest card
  int breakLv;   ///< lowest break level
  int gold;
  Items items;  ///< a hero card among them is paid with spare heroes of just that card
};
