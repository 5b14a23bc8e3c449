#pragma once

#include "data/template.h"

/// The places on the map of the club war.
struct club_war {
  int Id;
  enum : int { Stronghold = 1, Start, Boss };
  int type;
  std::string name;
  int lv, point;
  std::map<int, int> time;  ///< seconds from here to others
  int pos;
  std::int64_t avatarid;

  /// nullptr for an unknown position.
  static const club_war* StrongholdAt(int position) {
    return FindBy<&club_war::type, &club_war::pos>(Stronghold, position);
  }
  /// Seconds on the way to another place.
  int GetMoveTime(int target) const {
    auto way = time.find(target);
    return way == time.end() ? 0 : way->second;
  }
};
