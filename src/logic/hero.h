// The player: who he is, what he owns, what he has used up today. The server keeps it current by its pushes;
// the client never changes a balance by itself.
#pragma once

#include <array>
#include <functional>
#include <string>
#include <vector>

#include "host/object.h"
#include "lib/json.h"
#include "logic/equipslots.h"
#include "logic/heroteam.h"
#include "logic/maincharacter.h"
#include "logic/returningpoints.h"

struct PlayerTemplate;

class CHero : public OwnedHeroes, public EquipSlots, public MainCharacter {
 public:
  // Who he is.
  Id uid = 0;
  std::string name;
  std::string token;   ///< the session's; every request carries it
  Id icon = 0;         ///< his head: a look of the main character (1, 2) or the id of a hero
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
  std::optional<std::map<int, int>> vipgift;  ///< by VIP level: 0 while its gift has not been bought
  double charge = 0;                          ///< real money spent
  std::array<bool, 3> chargePrizeGet{};       ///< first-charge rewards taken
  int mAchievementOfIntegral = 0;             ///< achievement points
  int title = 0;                              ///< the title he wears, 0 for none

  // Currencies.
  std::int64_t gold = 0, diamond = 0;
  std::int64_t honor = 0;                ///< arena
  std::int64_t exped = 0, hisexped = 0;  ///< expedition, now and ever
  std::int64_t fourcoin = 0;             ///< world stages
  std::int64_t clubcoin = 0;
  std::int64_t prestige = 0;  ///< ladder
  std::int64_t talent = 0;
  std::int64_t medal = 0;              ///< hero exchange
  std::int64_t gas = 0, gasvalue = 0;  ///< training potential, for shops and for the training itself
  int gaslevel = 0;
  std::int64_t SmeltingValue = 0;
  std::int64_t jingPian = 0;  ///< wafers
  std::int64_t crusadecoin = 0;
  std::int64_t supremacytick = 0;     ///< tickets of the supreme lottery
  std::int64_t dna = 0, killing = 0;  ///< energy and world-boss points; the server sends none

  // Points that come back with time.
  int stamina = 0, endurance = 0, skillPoint = 0;
  ReturningPoints staminaBack, enduranceBack, skillBack;  ///< when; unset while nothing is missing
  int heartpoint = 0;

  // Session.
  std::optional<Timer> online;  ///< since the player came today, pauses left out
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
  bool bFirstWelef = true;  ///< until the first day change: the events that arrive are those of the login

  // Progress.
  int idStage = 0;     ///< current main stage
  int idCharpter = 0;  ///< its campaign

  /// The fight-power system: the total it counts, and the level that this has reached.
  std::int64_t sumfight = 0;
  int fightlv = 0;

  // Who he is, level and VIP.

  Id GetID() const { return uid; }
  const std::string& GetName() const { return name; }
  int GetProfession() const { return profession; }
  const PlayerTemplate* GetMainHeroConfig() const;
  int GetLevel() const { return level.value_or(1); }
  int GetVipLevel() const { return viplv; }
  std::int64_t GetVipExp() const { return vipscore; }
  std::int64_t GetExp() const { return exp; }
  std::int64_t GetMaxExp() const;   ///< the total experience at which his level begins
  std::int64_t GetNextExp() const;  ///< and at which it ends
  static int GetMaxLv();
  bool IsMaxLv() const { return GetLevel() >= GetMaxLv(); }
  bool IsMaxVip() const;
  /// The last push of a level has taken him to this one or past it.
  bool IsLevelFit(int wanted) const { return lastlevel < wanted && wanted <= GetLevel(); }
  bool HasBuyVipGift(int vipLevel) const;
  int GetEnhanceLimit() const;  ///< the highest level of his equipment
  bool HasGuideId(int guide) const { return std::ranges::find(guideInfo, guide) != guideInfo.end(); }

  // What he owns.

  /// The balance of a ShopMoneyType, which is also the id of the currency's item. Nobody has any of an
  /// unknown one.
  std::int64_t GetCurrency(Id type) const;
  /// What he has of a PointTypes, to be shown; "" for what is not counted.
  std::string GetPointCount(int type) const;
  bool IsEnoughGold(std::int64_t amount) const { return amount <= gold; }

  // Points that come back.

  int GetMaxStaminaPoint() const;
  static constexpr int GetMaxEndurancePoint() { return 30; }
  /// Adds what has come back since the last time.
  int UpdateStaminaPoint();

  /// Minutes online today.
  int GetOnlineTime() const;
  void SetOnlineTime(double seconds) { online = Timer(-seconds); }

  // How he looks.

  std::string GetIcon() const { return GetIconById(icon); }  ///< path of his head
  /// The head of a look of the main character, or of a hero; "" for an unknown id.
  static std::string GetIconById(Id icon);
  /// The same from head to waist.
  static std::string GetHalfIconById(Id icon);

  Property GetFightSysProperty() const;  ///< what the level of the fight-power system adds
};

extern CHero g_Hero;

/// A player's name with the server he comes from, or the name alone.
std::string GLGetNameWithServer(const std::string& name, std::optional<Id> server);
