// The player.
#pragma once

#include <string>
#include <vector>

#include "lib/json.h"
#include "logic/session.h"

class CHero {
 public:
  Id uid = 0;
  std::string name;
  std::string token;  ///< the session's; every request carries it
  int icon = 0;
  int profession = 0;
  std::optional<int> level;  ///< unset until the first attribute reply
  Id idservice = 0;          ///< the player's server
  Id wbid = 0;
  std::string servertag;

  double lastLoginTime = 0;
  double loginTime = 0;   ///< server time of this login
  double onlineTime = 0;  ///< seconds played before it
  double createTime = 0;
  int createDay = 1;
  double skillPointAt = 0;

  int CurStageID = 0;
  std::vector<int> guideInfo;  ///< tutorials that are finished
  Id startWarrior = 0;         ///< the hero chosen when the role was created
  bool bind = false;           ///< the account is bound
  bool isInCreate = false;     ///< a role is being created
  bool isInStage = false;

  int GetLevel() const { return level.value_or(1); }
};

inline CHero g_Hero;
CLEARED_AT_LOGIN(g_Hero);
