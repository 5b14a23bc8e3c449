// The mechs that the player owns: those that heroes can wear, and stacks of those that only feed others.
#pragma once

#include <map>
#include <vector>

#include "data/datadef.h"
#include "logic/item/treasure.h"
#include "logic/session.h"

class CTreasureMgr {
 public:
  void InitTreasureBag(const std::vector<CTreasure>& all);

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

  /// Those that the heroes of a group wear, in the order of the heroes.
  std::vector<Id> GetWarriorMech(HeroType::Type group) const;

  // Energy blocks: mechs that only feed others. There are several sizes of them.

  /// The stack of a size.
  struct ExpMech {
    const TreasureTemplate* size;
    Id entry;  ///< 0 for none
    std::int64_t count;
  };
  std::vector<ExpMech> GetExpMechs() const;  ///< the largest first
  /// Which blocks give so much together: as few as the server can make of others, the largest first. Empty
  /// when it can make none.
  static Items ReturnCount(std::int64_t exp);
  Items ReturnExpTreasures() const;  ///< the same for all that the player has

  // What the player can do now.

  bool HasFreeMech() const;                         ///< somebody could wear one
  bool IsCanMechEnc(const CTreasure& mech) const;   ///< strengthen it
  bool IsCanMechFine(const CTreasure& mech) const;  ///< refine it
  /// Give its hero a better one, unless it is made for him.
  bool IsMechCanChange(const CTreasure& mech) const;

 private:
  void Put(CTreasure mech);

  std::map<Id, CTreasure> TreasureInfo;
};

extern CTreasureMgr g_Treasure;
