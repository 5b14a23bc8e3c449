#pragma once

#include "data/template.h"

/// The main character's rebirths.
struct MainTransferTemplate {
  int entry;
  int transferlv;
  std::vector<int> questids;  ///< quests to be done before
  int titleid;
};
