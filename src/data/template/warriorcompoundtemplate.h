#pragma once

#include "data/template.h"

/// What it takes to summon a hero. Every card has a row.
struct WarriorCompoundTemplate {
  int entry;
  int card;
  Items subitems;  ///< the first is the hero's soul item
  int gold;
  int show;  ///< 1: the collection lists the card
};
