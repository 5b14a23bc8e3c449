// The player's gems: those that are told apart by an id, set into equipment or loose, and a stock of all others.
#pragma once

#include <map>

#include "logic/item/item.h"
#include "logic/session.h"

struct GemRecord {
  Id id;
  Id type;  ///< its entry
  int bless;
  int equippos, gempos;  ///< the slot of equipment and the place there; 0: loose
};

class CTeamGemBag {
 public:
  void InitBag(const std::vector<GemRecord>& all);
  void InitBaseBag(const std::vector<CItem>& all);
  /// What the server says was deleted, added and altered.
  void UpdateBag(const Json& change);

  /// How many of an entry are not set.
  std::int64_t GetGemCountByType(Id entry) const;

 private:
  std::map<Id, GemRecord> gems;
  std::map<Id, std::int64_t> stock;  // by entry
};

extern CTeamGemBag g_TeamGemBag;
