#pragma once

#include "data/template.h"

/// The badges that a club can choose.
struct club_icon {
  int id;
  std::string icon;
};
