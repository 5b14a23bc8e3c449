#pragma once

#include "data/template.h"

/// What guards a place of the secret area against other players.
struct SecretprotectTemplate {
  int entry;
  Id itemid;
  double time;  ///< hours
  int Diamonds;
  int num;
};
