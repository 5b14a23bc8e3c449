#pragma once

#include "data/template.h"

/// The places on the map of the club war.
struct club_war {
  int Id;
  int type;  ///< 1 stronghold, 2 where players start, 3 boss
  std::string name;
  int lv, point;
  std::map<int, int> time;  ///< seconds from here to others
  int pos;
  std::int64_t avatarid;

  /// Seconds on the way to another place.
  int GetMoveTime(int target) const {
    auto way = time.find(target);
    return way == time.end() ? 0 : way->second;
  }
};
