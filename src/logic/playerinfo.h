// Another player, as his card and the window behind it show him. What the server tells of one takes the place
// of all that it told of the one before.
#pragma once

#include <array>
#include <map>

#include "logic/item/teamequip.h"
#include "logic/session.h"
#include "logic/teamgembag.h"
#include "logic/treasuremgr.h"
#include "logic/warrior.h"

/// Who he is.
struct PlayerUserInfo {
  std::string name;
  std::optional<Id> serverid;  ///< unset for the player's own server
  int level, viplv;
  std::int64_t nTotalFight;    ///< fight power
  std::int64_t mainFightInfo;  ///< what his main character adds to each hero's
  std::string clubname;
  Id icon;  ///< his head
};

/// A rune that one of his heroes wears.
struct WornRune {
  int runeid;  ///< 0 for an empty place
  int lv;
};

class CPlayerInfoMgr {
 public:
  /// A piece of his equipment, with what its slot has gained.
  struct Piece {
    CTeamEquip base;
    int strengthen = 0, star = 0, advance = 0;
  };

  std::optional<PlayerUserInfo> UserInfo;           ///< unset while nobody is looked at
  int showrank = 0, dressId = 0;                    ///< his wings and what he wears
  Warriors HeroInfo;                                ///< his first team, in its order
  std::map<Id, std::int64_t> FightInfo;             ///< their fight power, by hero
  std::map<Id, std::map<int, WornRune>> RuneInfo;   ///< by hero and place, from 1
  std::map<Id, CTreasure> TreasureInfo;             ///< by hero
  std::map<int, Piece> EquipInfo;                   ///< by slot
  std::map<int, std::map<int, GemRecord>> GemInfo;  ///< by slot and place

  void SetPlayerInfoData(const Json& info);

  int GetEquipEnhanceLv(int slot) const;
  /// The lowest of four gems, 0 while there are less.
  int GetGemMinLvByPos(int slot) const;
  bool IsGemGridOpen(int slot, int place) const;
};

extern CPlayerInfoMgr g_PlayerInfo;
