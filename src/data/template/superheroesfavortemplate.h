#pragma once

#include "data/template.h"

/// What a hero's favour opens.
struct SuperHeroesFavorTemplate {
  int entry;
  int type, sign;  ///< the hero in SuperHeroesTemplate
  int pos;
  int value;  ///< favour needed
  Items prize;
};
