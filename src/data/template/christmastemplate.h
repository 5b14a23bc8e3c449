#pragma once

#include "data/template.h"

/// What decorating the holiday's tree takes.
struct ChristmasTemplate {
  int entry;
  int type;  ///< variant of the event
  std::string name;
  Items items;
  int value;
};
