// The mechs that the player owns: those that heroes can wear, and stacks of those that only feed others.
#pragma once

#include <map>

#include "data/template/treasuretemplate.h"
#include "logic/session.h"

struct CTreasure {
  Id entry;      ///< its own id
  Id cimeliaId;  ///< what mech it is
  Id inWarrior;  ///< the hero who wears it, 0 for none
  std::int64_t exp;
  int enhanceLv, refineLv;
  std::optional<int> counts;  ///< of a stack

  int GetCount() const { return counts.value_or(1); }
  const TreasureTemplate* GetTemplate() const { return FindBy<&TreasureTemplate::cimelia>(cimeliaId); }
  /// It can be worn, and nobody does.
  bool IsFree() const { return inWarrior == 0 && GetTemplate() && GetTemplate()->type == 1; }
  /// Nobody has put anything into it: it may feed others.
  bool IsUntouched() const { return inWarrior == 0 && enhanceLv == 0 && refineLv == 0; }
};

class CTreasureMgr {
 public:
  void InitTreasureBag(const std::vector<CTreasure>& all) {
    TreasureInfo.clear();
    for (const CTreasure& mech : all) TreasureInfo[mech.entry] = mech;
  }

  const std::map<Id, CTreasure>& GetAll() const { return TreasureInfo; }  ///< by their own ids
  /// Replaces a mech that the player has.
  void RefreshItem(const CTreasure& mech);
  void DeletTreasure(Id entry) { TreasureInfo.erase(entry); }
  /// Replaces the stacks of mechs that only feed others: [entry, mech, count] for each.
  void UpdataItemMech(Json stacks);

  /// nullptr when the player has no such mech.
  const CTreasure* GetTreasureById(Id entry) const;

  /// What may feed another mech: those that only do that first, one for each of a stack, then the worst.
  std::vector<CTreasure> GetNormalTreasure(Id except = 0) const;
  /// Those that nobody wears and that have been strengthened or refined, the worst first.
  std::vector<CTreasure> GetCanRelieveTreasure() const;

  /// All mechs of a kind, worn ones too.
  std::int64_t GetEuqipCountUnLimit(Id cimelia) const;
  /// Those of a kind that can be used up for another one.
  std::int64_t GetEuqipCount(Id cimelia, Id except) const;

  // What the player can do now.

  bool HasFreeMech() const;                           ///< somebody could wear one
  bool IsCanMechEnc(const CTreasure& mech) const;     ///< strengthen it
  bool IsCanMechFine(const CTreasure& mech) const;    ///< refine it
  /// Give its hero a better one, unless it is made for him.
  bool IsMechCanChange(const CTreasure& mech) const;

 private:
  std::map<Id, CTreasure> TreasureInfo;
};

extern CTreasureMgr g_Treasure;
