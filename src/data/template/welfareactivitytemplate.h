#pragma once

#include "data/template.h"

/// The events with title and badge.
struct WelfareActivityTemplate {
  int entry;
  int sort;
  int interface;  ///< 1 everyday events, 2 holidays
  int type;
  std::string name;
  std::string icon, tag;
  std::string detail;
  std::string festivalName;
};
