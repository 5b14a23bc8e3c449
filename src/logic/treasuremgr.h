// The mechs that the player owns: those that heroes can wear, and stacks of those that only feed others.
#pragma once

#include <map>

#include "lib/json.h"
#include "logic/session.h"

struct CTreasure {
  Id entry;      ///< its own id
  Id cimeliaId;  ///< what mech it is
  Id inWarrior;  ///< the hero who wears it, 0 for none
  std::int64_t exp;
  int enhanceLv, refineLv;
  std::optional<int> counts;  ///< of a stack

  int GetCount() const { return counts.value_or(1); }
};

class CTreasureMgr {
 public:
  void InitTreasureBag(const std::vector<CTreasure>& all) {
    TreasureInfo.clear();
    for (const CTreasure& mech : all) TreasureInfo[mech.entry] = mech;
  }

  /// All mechs of a kind, worn ones too.
  std::int64_t GetEuqipCountUnLimit(Id cimelia) const {
    std::int64_t count = 0;
    for (const auto& [entry, mech] : TreasureInfo)
      if (mech.cimeliaId == cimelia) count += mech.GetCount();
    return count;
  }

 private:
  std::map<Id, CTreasure> TreasureInfo;
};

inline CTreasureMgr g_Treasure;
CLEARED_AT_LOGIN(g_Treasure);
