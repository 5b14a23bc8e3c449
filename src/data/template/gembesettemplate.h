#pragma once

#include "data/template.h"

/// The places for gems in a slot of the main character's equipment.
struct GemBesetTemplate {
  int entry;
  int lv;   ///< enhancement of the slot that opens the place
  int pos;  ///< 1 to 4
};
