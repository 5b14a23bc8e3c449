// The player's gems: those that are told apart by an id, set into equipment or loose, and a stock of all
// others. Each of the nine slots of equipment has four places; two gems of the same kind never share a slot.
#pragma once

#include <array>
#include <map>

#include "data/property.h"
#include "data/template/gemuptemplate.h"
#include "lib/clock.h"
#include "logic/item/item.h"
#include "logic/session.h"

struct GemRecord {
  Id id;
  Id type;  ///< its entry
  int bless;
  int equippos, gempos;  ///< the slot of equipment and the place there, from 1; 0: loose

  bool IsSet() const { return gempos > 0; }
};

/// The last two digits of its entry.
inline int GetGemLevel(Id entry) { return static_cast<int>(entry % 100); }

/// Where a gem goes: slot, place, the gem's id and 0, or its entry and 1 when it comes from the stock.
using GemMove = std::array<Id, 4>;

class CTeamGemBag {
 public:
  void InitBag(const std::vector<GemRecord>& all);
  void InitBaseBag(const std::vector<CItem>& all);
  /// What the server says was deleted, added and altered.
  void UpdateBag(const Json& change);

  // Slots.

  static int GetGridOpenLv(int grid);  ///< the slot's enhancement that opens a place
  static bool IsGridOpen(int slot, int grid);
  std::map<int, GemRecord> GetGemPosInfo(int slot) const;  ///< the gems in a slot, by their place
  int GetMinLevelPos(int slot) const;  ///< the lowest of four gems, 0 while there are less
  /// What the gems in a slot add, an attribute each.
  PropertyPairs GetGemProperty(int slot) const;

  // What there is to set.

  std::int64_t GetGemCountByType(Id entry) const;  ///< how many of an entry are not set
  std::int64_t GetGemBaseItem(Id entry) const;     ///< how many of them are in the stock
  Items GetShowBagItems() const;                   ///< all that are not set, by their entries
  /// Those that fit into a free place of a slot, highest level first.
  Items GetCanInsertGems(int slot) const;
  /// The loose gem that is set when the player chooses an entry: the most blessed one. 0 when only the stock
  /// has it.
  Id GetGemByType(Id entry) const;
  /// At most that many loose gems of an entry, to be used up by another one.
  std::vector<Id> GetGemsByTypeCount(Id besides, Id entry, std::size_t most) const;
  /// What fills and improves the places of all worn pieces at one go.
  std::vector<GemMove> GetOneKeyInsertArr() const;

  // Raising them.

  static const GemUpTemplate* GetGemUpTpl(Id entry) { return FindBy<&GemUpTemplate::gem>(entry); }
  static bool IsLevelMax(Id entry);
  static bool IsCombineMax(Id entry);
  /// The player has the gold and the gems for it.
  static bool CheckGemCanUp(const GemRecord& gem);
  bool CheckPosGemsCanUp(int slot) const;

 private:
  void Put(const GemRecord& gem);
  void Remove(Id id);
  void TellBless(std::int64_t rise);

  std::map<Id, GemRecord> gems;
  std::map<std::pair<int, int>, Id> m_gemPos;  // those that are set, by slot and place
  std::map<Id, std::int64_t> stock;            // by entry
  Timer told;                                  // since the last toast about a bless
};

extern CTeamGemBag g_TeamGemBag;
