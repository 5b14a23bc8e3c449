// The fund pays diamonds back as the player's level rises, and more the more players of the server have bought it.
#pragma once

#include <set>

#include "logic/session.h"

struct GrowthFund {
  bool bought = false;
  std::set<int> info;  ///< claimed rows of GrowthFundTemplate

  bool IsClaimable() const;
  bool HasAnythingLeft() const;
};

struct GroupBuy {
  int chargeNums = 0;  ///< players who have bought the fund
  std::set<int> bluk;  ///< claimed rows of FundBlukTemplate, by `pos`

  bool IsClaimable() const;
  bool HasAnythingLeft() const;
};

extern GrowthFund g_GrowthFund;
extern GroupBuy g_GoupBuy;
