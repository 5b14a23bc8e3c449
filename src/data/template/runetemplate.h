#pragma once

#include "data/property.h"
#include "data/template.h"

/// The runes that heroes wear.
struct RuneTemplate {
  int runeId;
  int type;  ///< its main attribute; a hero wears one rune of each
  std::string name;
  std::string icon;
  int quality;  ///< HeroRuneQuality
  std::pair<int, double> baseattr;
  std::vector<int> appendlv;  ///< enhancement from which each attached attribute counts
  int num;
};
