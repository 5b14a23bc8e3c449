// Events that reward what the player tops up, in all, at one go, or during a holiday, and one that rewards the
// diamonds that he spends.
#pragma once

#include <map>
#include <set>
#include <string>
#include <vector>

#include "lib/json.h"
#include "logic/session.h"

/// One step of such an event.
struct ChargeTier {
  int rmb;  ///< what has to be topped up; diamonds where they are to be spent
  std::string desc;
  Items reward;
  std::int64_t reached;  ///< of it
  int times, left;       ///< how often it can be claimed, in all and still
  bool isClaimable;
};

class CChargeEvents {
 public:
  /// What the server tells of an event, by ActivityType: TotalCharge, SingleCharge, Holiday, DiamondTotal.
  void Set(int kind, const Json& reply);
  int Variant(int kind) const;  ///< 0 while it is not on
  bool IsOn(int kind) const;    ///< there is time left, and something to claim, now or later
  bool IsClaimable(int kind) const;
  std::vector<ChargeTier> Tiers(int kind) const;

 private:
  struct Charges {
    int curtimes, gettimes;  ///< made, and claimed
  };
  struct Record {
    int type = 1;  ///< variant
    std::int64_t total = 0;
    std::set<int> list;             ///< claimed steps, by their yuan; those for spending by their place
    std::map<int, Charges> counts;  ///< of the single ones
  };
  std::map<int, Record> records;
};

extern CChargeEvents g_ChargeEvents;
