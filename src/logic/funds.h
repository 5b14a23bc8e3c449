// The fund pays diamonds back as the player's level rises, and more the more players of the server have bought it.
#pragma once

#include <set>

#include "logic/session.h"

struct GrowthFund {
  bool bought = false;
  std::set<int> info;      ///< claimed rows of GrowthFundTemplate
  bool hasNewDay = false;  ///< since the login
  bool reminds = false;    ///< told of again on a new day: who has not bought it has a dot

  bool HasDot() const;  ///< something can be claimed
  bool HasAnythingLeft() const;
};

struct GroupBuy {
  int chargeNums = 0;  ///< players who have bought the fund
  std::set<int> bluk;  ///< claimed rows of FundBlukTemplate, by `pos`

  bool HasDot() const;
  bool HasAnythingLeft() const;
};

extern GrowthFund g_GrowthFund;
extern GroupBuy g_GoupBuy;
