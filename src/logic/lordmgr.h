// The lords whom players fight together, each fight for heart points. A team marches to one for a while, and the
// fight comes back as mail. Who is on his way, and how a lord stands, is told by the server.
#pragma once

#include <map>

#include "host/object.h"
#include "logic/returningpoints.h"
#include "logic/session.h"
#include "logic/warrior.h"

struct LordInfo {
  int crusadeID;
  std::int64_t blood, totalblood;
  int modelid;  ///< what he looks like, a row of CreatureTemplate
  int stageid;
  std::string killer;  ///< who has killed him last

  bool IsAlive() const { return blood > 0; }
  double Health() const { return Share(blood, totalblood); }
};

/// A player's team on its way to a lord.
struct LordFightInfo {
  int crusadeid;
  Id user_id;
  std::string name;
  int totaltimes;    ///< how often he has attacked that lord by now
  Timer remaintime;  ///< until it is there,
  double endtime;    ///< or the date, if the server tells that

  double Left() const;  ///< seconds
};

class CLordMgr {
 public:
  int m_buyHeartTimes = 0;  ///< purchases of heart points today
  ReturningPoints hearts;   ///< until the next heart point

  /// Heart points come back up to it; 0 before the player may fight lords.
  static int HeartLimitAt(int level, int vipLevel);
  int GetHeartLimit() const;
  bool IsHeartMax() const;

  // Lords.

  /// Those who have no place on the map are left out.
  void SetLordsInfo(std::vector<LordInfo> all);
  /// Others have come: nobody marches any more.
  void ReLoadAllLordInfo(std::vector<LordInfo> all);
  const std::map<int, LordInfo>& GetLordsInfo() const { return lords; }
  const LordInfo* GetOneLordInfo(int lord) const;  ///< nullptr for an unknown one
  /// How he stands after a fight.
  void UpdateLordInfo(int lord, std::int64_t blood, const std::string& killer);

  // Marches, in the order in which they were told.

  void SetLordFightInfo(int lord, std::vector<LordFightInfo> all, int ownAttacks);
  void AddLordFightInfo(const LordFightInfo& march);
  const std::vector<LordFightInfo>& GetLordFightInfo(int lord) const;
  /// The first one of that player is over.
  void DelLordFightInfo(int lord, Id player);
  void DelAllLordFightInfo(int lord);      ///< he is dead
  int GetFightTotleTimes(int lord) const;  ///< how often the player has attacked him

  // The player's own march. It stays when its time is up, until the server tells of the fight.

  void SetMyLordFightInfo(LordFightInfo march) { own = std::move(march); }
  const LordFightInfo* GetMyLordFightInfo() const { return own ? &*own : nullptr; }
  void DelMyLordFightInfo();
  bool CheckIsMyCrusade(int lord) const { return own && own->crusadeid == lord; }
  bool CheckHasCrusade() const;  ///< and the lord still lives
  double GetMyLordFightTime() const { return own ? own->Left() : 0; }

  const TeamLayout& GetFightTeam() const { return fightTeam; }  ///< who marches now
  void SetFightTeam(TeamLayout team) { fightTeam = std::move(team); }
  const TeamLayout& GetLordLayout() const { return layout; }  ///< who marches next
  void SetLordLayout(TeamLayout team);

 private:
  std::map<int, LordInfo> lords;
  std::map<int, std::vector<LordFightInfo>> marches;  ///< by lord
  std::map<int, int> attacks;                         ///< of the player, by lord
  std::optional<LordFightInfo> own;
  TeamLayout fightTeam, layout = TeamLayout(kTeamSlots);
};

extern CLordMgr g_LordMgr;
