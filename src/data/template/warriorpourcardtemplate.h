#pragma once

#include "data/template.h"

/// Sets of soul fixing: up to four wanted cards, what each slot gives, and what a perfect set gives besides.
struct WarriorPourcardTemplate {
  int Id;
  int cardId1;  ///< 0: the slot is not used
  std::pair<int, double> attr1;
  int cardId2;
  std::pair<int, double> attr2;
  int cardId3;
  std::pair<int, double> attr3;
  int cardId4;
  std::pair<int, double> attr4;
  std::pair<int, double> extraattr;
};
