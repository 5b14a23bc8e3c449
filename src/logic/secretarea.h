// The secret area: players occupy its sites for a while, earn something in each period, and loot each other. Who is
// there, protected or dead follows from the server's clock.
#pragma once

#include <map>

#include "logic/session.h"
#include "logic/warrior.h"

/// A player on a site.
struct SecretRole {
  struct Wing {
    int wingid = 0;
  };
  struct Club {
    std::string name;
  };
  Id user_id = 0;
  std::string user_name;
  int level = 0;
  Id icon = 0;  ///< his profession
  Wing wing;
  int fashion = 0;
  Club club;
  int secret_id = 0;            ///< the site
  int pos = 0;                  ///< his spot there, from 1
  double hang_up_time = 0;      ///< since when, 0 for never
  double product_end_time = 0;  ///< nobody loots him until then
  TeamLayout defence_team;
};

/// What the player has there.
struct SecretSelf {
  int secret_id = 0;
  double hang_up_time = 0;
  double death_end_time = 0;  ///< his main character comes back then
  double product_end_time = 0;
  TeamLayout hang_up_team, defence_team;
  Items items;  ///< earned so far
};

/// What the player would have of a site.
struct SecretSite {
  int num = 0;                               ///< players there
  double courageFight = 0, courageClub = 0;  ///< bonuses for his team and his club
  std::int64_t fight = 0;                    ///< how strong that team is; 0 when it isn't told
};

/// A hero who defends another player.
struct SecretDefender {
  std::int64_t fighting = 0;
  int level = 1;
};

struct SecretReport {
  int result = 0;    ///< 1: the player has won
  int type = 0;      ///< 1: he has attacked
  int is_death = 0;  ///< 1: the main character of who was attacked has died
  std::string name;
  int level = 0;
  double create_time = 0;
};

class CSecretArea {
 public:
  int m_plunderTimes = 0;     ///< loots left today
  int m_buyPlunderTimes = 0;  ///< loots bought today
  Items m_lootItems;          ///< what the running fight can bring

  // The player.

  const SecretSelf& GetMyData() const { return own; }
  void SetMyData(const Json& data);   ///< what it lacks stays
  void SetMyTeams(const Json& data);  ///< the same, but only these
  bool IsInSecretArea() const { return GetMySecretAreaLeftTime() > 0; }
  double GetMySecretAreaLeftTime() const { return LeftTime(own.secret_id, own.hang_up_time); }
  bool IsInSecretAreaTeam(Id hero) const {
    return IsInTeam(own.hang_up_team, hero) || IsInTeam(own.defence_team, hero);
  }
  bool IsMyRoleDeath() const { return GetReliveLeftTime() > 0; }
  double GetReliveLeftTime() const;  ///< whole seconds
  int GetRelivePrice() const;        ///< diamonds
  bool IsMyGotProtect() const { return IsProtected(own.product_end_time); }
  void Relive() { own.death_end_time = 0; }

  enum Due { Reward, End };
  /// What is to be asked of the server now: another period has passed, or the last one.
  std::vector<Due> CountDownMyLeftTime();

  /// There is something to do for him.
  bool IsPrompt() const;

  // All players.

  void InitAreaRoleData(std::vector<SecretRole> all);
  void UpdateRole(SecretRole role);  ///< he has come, changed or left
  /// nullptr once he has left.
  const SecretRole* GetOneAreaRoleData(Id player) const;
  /// Who is on a site: the player first, then by their spots.
  std::vector<SecretRole> GetAreaRoleDataBySecretId(int site) const;

  static double LeftTime(int site, double since);  ///< seconds
  static bool IsProtected(double until);

  // What was looked at last.

  SecretSite site;
  std::map<Id, SecretDefender> defenders;  ///< by hero
  std::vector<SecretReport> reports;
  Items otherRewards;  ///< what another player has earned

 private:
  int PeriodsPassed() const;

  SecretSelf own;
  int rewardsAsked = 0;  ///< periods
  std::map<Id, SecretRole> roles;
};

extern CSecretArea g_SecretArea;
