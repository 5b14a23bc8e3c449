#pragma once

#include "data/template.h"

/// From which level of the player on a place for gems is open.
struct TeamGemReqTemplate {
  int int_;  ///< slot * 10 + place
  int reqlv;
  int prize;
  std::vector<int> gems;  ///< kinds that fit
};
