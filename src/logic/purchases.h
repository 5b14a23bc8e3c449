// What the player has bought today of what he can buy more of: stamina, endurance, skill points, gold.
#pragma once

#include "logic/session.h"

class CPurchases {
 public:
  int stamina = 0, endurance = 0, skillPoints = 0, gold = 0;  ///< how many times
};

extern CPurchases g_Purchases;
