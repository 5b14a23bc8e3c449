// The player: who he is, what he owns, what he has used up today. The server keeps it current by its pushes; the
// client never changes a balance by itself.
#pragma once

#include <array>
#include <string>
#include <vector>

#include "lib/json.h"
#include "logic/session.h"

/// What the server counts by the day.
struct DailyCounters {
  // Bought today.
  int buyStamina = 0, buyEndurance = 0, buySkill = 0, buy_goldnum = 0;
  int arenaBuyCnt = 0;       ///< arena fights
  int buyChallenge = 0;      ///< challenges of the club dungeon
  int buyTeamChallenge = 0;  ///< and assaults of the whole team

  int arenaLeftCnt = 5;      ///< arena fights left
  int supretickExcue = 0;    ///< hero exchanges left
  int expeditionTimes = 0;   ///< expeditions made
  int freeTurntable = 0;     ///< 0 while the free turn is there
  int eggHot = 0;            ///< heat of the hero draws
  int wipreset = 0, cardtimes = 0, eggtimes = 0, bosstime = 0, gveTime = 0, wargod = 0;  ///< shown nowhere
};

class CHero : public DailyCounters {
 public:
  // Who he is.
  Id uid = 0;
  std::string name;
  std::string token;   ///< the session's; every request carries it
  Id icon = 0;         ///< a look of the main character (1, 2) or the id of a hero
  int profession = 0;  ///< which main character he plays: 1 or 2
  Id idservice = 0;    ///< his server
  Id wbid = 0;
  std::string servertag;  ///< the server's mark before names

  // Level and VIP.
  std::optional<int> level;  ///< unset until the first attribute push
  int lastlevel = 0;         ///< before the last push of a level
  std::int64_t exp = 0;      ///< in total; it is never reset
  int viplv = 0, lastviplv = 0;
  std::int64_t vipscore = 0;
  std::optional<std::vector<int>> vipgift;  ///< by VIP level from 1: 0 while its gift has not been bought
  double charge = 0;                        ///< real money spent
  std::array<bool, 3> chargePrizeGet{};     ///< first-charge rewards taken
  int mAchievementOfIntegral = 0;           ///< achievement points
  int title = 0;                            ///< the title he wears, 0 for none

  // Currencies.
  std::int64_t gold = 0, diamond = 0;
  std::int64_t honor = 0;               ///< arena
  std::int64_t exped = 0, hisexped = 0; ///< expedition, now and ever
  std::int64_t fourcoin = 0;            ///< world stages
  std::int64_t clubcoin = 0;
  std::int64_t prestige = 0;            ///< ladder
  std::int64_t talent = 0;
  std::int64_t medal = 0;               ///< hero exchange
  std::int64_t gas = 0, gasvalue = 0;   ///< training potential, for shops and for the training itself
  int gaslevel = 0;
  std::int64_t SmeltingValue = 0;
  std::int64_t jingPian = 0;            ///< wafers
  std::int64_t crusadecoin = 0;
  std::int64_t supremacytick = 0;       ///< tickets of the supreme lottery
  std::int64_t dna = 0, killing = 0;    ///< energy and world-boss points; the server sends none

  // Points that come back with time. A last time is when the running period began, 0 when nothing is missing.
  int stamina = 0, endurance = 0, skillPoint = 0;
  double staminaLastTime = 0, enduranceLastTime = 0, skillLastTime = 0;
  int heartpoint = 0;
  int buffEnergy = 0;          ///< vitality of the wings
  double m_buffStartTime = 0;  ///< of the countdown to its next point
  double m_bufftLeftTime = 0;  ///< its length, 0 for none

  // Session.
  double loginTime = 0;   ///< server time up to which onlineTime counts
  double onlineTime = 0;  ///< seconds played today
  double lastLoginTime = 0;
  double createTime = 0;
  int createDay = 1;  ///< days since the role was created, from 1
  double skillPointAt = 0;
  int CurStageID = 0;
  std::vector<int> guideInfo;  ///< tutorials that are finished
  Id startWarrior = 0;         ///< the hero chosen when the role was created
  bool bind = false;           ///< the account is bound
  bool isInCreate = false;     ///< a role is being created
  bool isCreateLogin = false;  ///< it was created in this session
  bool isInStage = false;
  bool bFirstWelef = true;     ///< until the first day change: the events that arrive are those of the login

  // Progress.
  int idStage = 0;    ///< current main stage
  int idCharpter = 0; ///< its campaign
  int fixsoulId = 0;  ///< current card group of soul fixing
  int flush = 0;      ///< soul-fixing refreshes used today

  Id GetID() const { return uid; }
  const std::string& GetName() const { return name; }
  int GetProfession() const { return profession; }
  int GetLevel() const { return level.value_or(1); }
  int GetVipLevel() const { return viplv; }
  std::int64_t GetVipExp() const { return vipscore; }
  std::int64_t GetExp() const { return exp; }
};

inline CHero g_Hero;
CLEARED_AT_LOGIN(g_Hero);
