#pragma once

#include "data/template.h"

/// The hero level at which each of a hero's places for runes opens.
struct RuneOpenTemplate {
  int pos;
  int lv;
};
