// The rankings as the server has told them last. Windows ask for them when they open.
#pragma once

#include <map>

#include "lib/json.h"
#include "logic/session.h"

/// A player, or a club.
struct RankRecord {
  Id user_id;
  std::string name;
  Id serverid;  ///< 0 for the player's own
  Id icon;
  int level;
  std::int64_t fight;
  int stageid;
  std::int64_t score;
  int rank;  ///< only told of the player himself
};

struct RankList {
  int type;
  std::vector<RankRecord> List;  ///< the first one first
  std::optional<RankRecord> MyRank;
};

inline std::map<int, RankList> g_RankLists;  ///< by their type
CLEARED_AT_LOGIN(g_RankLists);
