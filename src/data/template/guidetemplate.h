#pragma once

#include "data/template.h"

/// The tutorials.
struct GuideTemplate {
  int id;
  int lv;                   ///< from this level on the player does without it
  std::vector<int> idNext;  ///< the guides that go on from here
};
