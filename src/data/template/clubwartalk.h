#pragma once

#include "data/template.h"

/// What the guardian of the club war says.
struct ClubWarTalk {
  int entry;
  std::string msg;
};
