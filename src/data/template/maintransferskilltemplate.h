#pragma once

#include "data/template.h"

/// Skills that the main character can choose after a rebirth.
struct MainTransferSkillTemplate {
  int entry;
  int level;
  int pos;
  int shillid;
  int transferlv;
};
