#pragma once

#include "data/template.h"

/// Daily ways to play, as links to them need them; the rows' places matter.
struct ActivityGatherTemplate {
  int entry;
  std::string title;
  std::string type;
  int level, stage;
  int interface;
};
