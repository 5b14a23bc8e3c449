// The main character's wings: a level that all share, and stars for each kind.
#pragma once

#include <map>
#include <set>

#include "data/property.h"
#include "data/template/wingtemplate.h"
#include "logic/returningpoints.h"
#include "logic/session.h"

class CWingMgr {
 public:
  int m_wingLv = 0, m_wingBuffLv = 0;
  int m_wingExp = 0;           ///< towards the next level
  int m_wingID = 0;            ///< the kind that he wears, 0 for none
  std::set<int> m_unlockWing;  ///< the kinds that he owns
  std::map<int, int> m_starList;

  int vitality = 0;              ///< the speed mode takes it
  ReturningPoints vitalityBack;  ///< until its next point
  int GetVitalityLimit() const;

  int GetWingLv() const { return m_wingLv; }
  static bool IsMaxLevel(int level);
  /// The kind at that star; nullptr above its highest one.
  static const WingTemplate* GetWingData(int kind, std::int64_t star);
  int GetWingStar(int kind) const;  ///< 1 when the server has told none
  bool IsWingUnLock(int kind) const { return m_unlockWing.contains(kind); }
  static bool IsWingCanUnlock(int kind) { return OwnsItemFor(kind, 1); }
  static bool IsWingCanUpStar(int kind, int star) { return OwnsItemFor(kind, std::int64_t(star) + 1); }

  /// What the kinds are unlocked with: all, or those that the player doesn't own yet.
  static std::set<Id> GetAllWingMaterial();
  std::set<Id> GetLockWingMaterial() const;

  static bool IsWingOpen();
  /// What the unlocked kinds add together, each attribute once.
  PropertyPairs GetSpecialAttributes() const;
  /// What the level and the unlocked kinds add; nothing before the player has reached the level for wings.
  Property GetWingProperty() const;

 private:
  /// The bag holds what it takes to get a kind to that star.
  static bool OwnsItemFor(int kind, std::int64_t star);
};

extern CWingMgr g_WingMgr;
