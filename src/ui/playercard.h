// The player card: who a player is, in rankings, clubs and fights. A layout takes it in with {"part":
// "PlayerCard"}; a row that is one, {"list": "Ranking", "row": {"part": "PlayerCard", "controls": [...]}},
// counts its own controls from 5.
#pragma once

#include <string>

#include "host/object.h"
#include "lib/json.h"

struct PlayerUserInfo;

/// "甲（102服）" for players of other servers. 0 is the player's own.
std::string NameWithServer(const std::string& name, Id server);

/// `PlayerCard{.icon = r.icon, .name = r.name, .server = r.serverid, .level = r.lv}.Show(row)`
struct PlayerCard {
  enum Control { Head, Name, Level, Power, Vip };

  Id icon = 0;  ///< as the server tells it: a look of the main character or a hero
  std::string name;
  Id server = 0;  ///< stands behind the name; 0 for the player's own
  int level = 0;
  std::int64_t power = 0;
  int vip = 0;  ///< what is 0 does not show: level, power and this

  static PlayerCard Of(const PlayerUserInfo& player);
  /// Where a row shows two players, the controls of the second one stand further on.
  void Show(Ref card, int first = Head) const;
  void ShowHalf(Ref card) const;  ///< from head to waist, for who stands there to fight
};
