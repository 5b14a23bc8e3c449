#pragma once

#include "data/property.h"
#include "data/template.h"

/// Titles: honours with a bonus.
struct TitleTemplate {
  static constexpr int kPermanent = 300'000'000;  ///< this time limit is none

  int entry;
  int titleIndex;  ///< place among the titles that the player doesn't own
  std::string name;
  int mode;  ///< 2: granted, 3: by a rebirth
  std::string iconPath;
  int timeLimit;  ///< seconds
  PropertyPairs property;
  std::string desc;  ///< how it is obtained
};
