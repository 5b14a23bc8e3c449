#pragma once

#include "data/template.h"

/// The kinds of runes that heroes wear.
struct RuneTemplate {
  int runeId;
  int type;  ///< the attribute that it raises
  std::string name, icon;
  int quality;                       ///< HeroRuneQuality
  std::pair<int, double> baseattr;   ///< (type, value)
  std::vector<int> appendlv;         ///< the enhancement level at which each further attribute counts
  int num;                           ///< rank within the type, from 1
};
