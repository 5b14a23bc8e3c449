#pragma once

#include "data/template.h"

/// How strongly a card takes part in each attribute of WarriorLevelTemplate.
struct WarriorLevelBaseTemplate {
  int id;
  int warriorid;
  std::vector<double> base;
};
