#pragma once

#include "data/template.h"

/// Tips of the loading screen.
struct LoadingTemplate {
  int maxlv;  ///< for players below this level
  std::vector<std::string> content;
};
