// The main character's equipment. What it adds up to counts for every hero who fights.
#pragma once

#include <optional>

#include "logic/property.h"
#include "logic/session.h"

class CTeamEquipBag {
 public:
  /// What the main character gives every hero.
  Property GetHeroProperty() const;
  /// Its fight power, as it was last computed.
  double GetHeroBattleTemp() const;
  /// Something that counts has changed.
  void Rebuild() { heroBattleTemp.reset(); }

 private:
  mutable std::optional<double> heroBattleTemp;
};

inline CTeamEquipBag g_TeamEquipBag;
CLEARED_AT_LOGIN(g_TeamEquipBag);
