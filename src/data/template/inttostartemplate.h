#pragma once

#include "data/template.h"

/// Numbers from 0 on as a single character.
struct IntToStarTemplate {
  int int_;
  std::string star;
};
