// How far the main character himself has come: his rebirths and his dresses.
#pragma once

#include <map>
#include <set>

#include "data/property.h"
#include "lib/json.h"

/// The part of g_Hero that knows them.
class MainCharacter {
 public:
  int changelv = 0;        ///< rebirths
  int changeSkillPos = 0;  ///< the skill chosen for them, 0 for none
  static int GetMaxHeroChangeLevel();
  /// All quests before the next rebirth are done.
  bool IsHeroChangePrompt() const;

  int dressId = 0;                            ///< the dress he wears, 0 for none
  std::map<int, std::set<int>> dressLockIds;  ///< by dress, the parts that are unlocked
  /// The weapon that goes with the dress he wears, 0 for none.
  Id GetDressWeapon() const;
  bool IsDressPartLock(int dress, int part) const;  ///< the part is unlocked
  bool IsDressUnLock(int dress) const;              ///< all its parts are
  /// What the unlocked parts of all dresses add, worn or not.
  Property GetAllDressProperty() const;
};
