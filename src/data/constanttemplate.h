// The game's settings: opening levels, prices, caps, id ranges. Values lie in
// assets/tables/constanttemplate.json; one that is missing there is 0 or empty, and an opening level of 0 is
// open to everybody.
#pragma once

#include <glm/vec3.hpp>
#include <map>
#include <string>
#include <vector>

#include "lib/json.h"

// Several structs, since each is listed by reflection; read them as one: ConstantTemplate.ArenaClearCD.

/// The player level at which a feature opens.
struct OpeningLevels {
  // These are announced when a level-up reaches them.
  int EquipOpenLv, EquipAdvancedOpenLv, SmeltOpenLv, UnitingOpenLv, FixsoulOpenLv;
  int SuperNetOpenLv;  ///< drawing heroes
  /// As in HeroOpenGridLevel.
  int HeroOpenGridLevel3, HeroOpenGridLevel4, HeroOpenGridLevel5, HeroOpenGridLevel6;
  int HeroBreakOpenLv, HeroUpQualityOpenLv, HeroDestinyOpenLv, HeroRuneOpenLv, HeroDressOpenLv;
  int HeroChangeOpenLv;  ///< the main character's rebirth
  int HelperHeroLevel;   ///< the second team
  int RebirthOpenLv, DescomOpenLv;
  int WarriorMechOpenLv, WarriorWeaponOpenLv;
  int DailyActivityOpenLv, GoldActivityOpenLv, StuffActivityOpenLv, GemActivityOpenLv;
  int WorldBossOpenLv, ExpeditionOpenLv, HeroStage, TrialOpenLv, MotorOpenLv;
  int AthleticsPanelLock, PkActivityOpenLv, CrossServerPkOpenLv;
  int PlunderLockLv;         ///< gold mines
  int PlunderDiamondLockLv;  ///< diamond mines
  int PlunderLvHigh;         ///< the upper tier of mines
  int ClubLimitOpenLv, ClubStageLimit;
  int GuaJiSpeedOpenLv, WingLimit, LordCrusadeLv, MagicSchoolOpenLv, TaskOpenLv;

  // These are not.
  int ChallengeOpenLv, CompetitiveOpenLv;
  int ClubRollLimit, ClubTechLimit, Guide_BtnClub;
  int clubBeginLimitLv, clubEndLimitLv;  ///< the lowest and highest level that a club may ask of applicants
  int GamOpenLv, TeamGemLvUpLimit;       ///< gems on team equipment, and raising them
  int OneKeyEnhanceLv;
  int StageHolyOpen, fivesixholyOpen;  ///< holy items, and their slots 5 and 6
  int HeroTitleOpenLv, HouseOpenLv, RankOpenLv, SecretAreaOpenLv, SpecialShopOpenLv;
  int LotteryOpenLv, Turntable, WelfareCatOpenLv, OfflineOpen;
  int MainWeaponOpen, WarriorAdvanceOpen, WarriorFetterOpen, WarriorRaiseStarStage;
  int LOOT_IDNeedStage, TaskOpen;  ///< the loot window and quests, reached from an item
  int WorldBattle, WorldStage, pkOpen;
  int WorldBossAutoFightLvLimit;  ///< without a privilege card

  // Asked for, but without a value: always open.
  int ArenaOped, AwakenLimitStage, BossOpen, ExpeditionStage, FirstChargeOpen;
};

/// The VIP level that something takes.
struct VipLevels {
  int ClubGiftOneKeyOpenLv;
  int EXPEDITION_VIP_RIGHT;
  int GrowthFundVipNeed;
  int HEART_VIP_LIMIT_LV;  ///< the most heart points whatever the player's level
  int MinChatVipLevel;     ///< to chat, together with MinChatLevel
  int PlunderDiamondLockVipLv;
  int ServerPKVipLv;
  int GEM_BOX_OPEN_BY_VIP_LEVEL;  ///< gem slot 9
  std::vector<int> WheelVip;      ///< each grants the turntable more turns from the next VIP level on
};

/// Kinds of items are told apart by their ids, and some fights by their stage.
struct SpecialIds {
  int TEAMEQUIP_ID_MIN, TEAMEQUIP_ID_MAX;
  int GEM_ID_MIN, GEM_ID_MAX;
  int HERORUNE_ID_MIN, HERORUNE_ID_MAX;
  int HEROTREA_ID_MIN, HEROTREA_ID_MAX;
  int SOUL_ID_MIN, SOUL_ID_MAX;                      ///< these two are no souls themselves
  int MAINHEROWEAPON_ID_MIN, MAINHEROWEAPON_ID_MAX;  ///< nor are these weapons
  int CLUBGITFBOXKILL_MIN, CLUBGITFBOXKILL_MAX;
  int DAILY_STAGE_MIN, DAILY_STAGE_MAX;
  int GachaTickets, HERO_EXP_ID;
  int ShopRefreshKey;  ///< 0: the shop counts no keys
  std::vector<int> GEM_EXP_ID, EquipAdvanceProp;
  int ArenaStage, PkRankStege, ResPlunderStageID, SecretPlunderId, ServerPKStageId;
  int GuaJiStageMaxID;    ///< the last main stage
  int StageShopAutoSell;  ///< to be cleared before the shop offers to buy up the bag
  int CLUBWAR_BOSS_ID;    ///< a building of the club war
};

/// Prices in diamonds.
struct Prices {
  int ArenaClearCD, ClubFBTeamChallengeCost, CLUBWAR_SPEEDUP_COST;
  int EggOneDiamond, EggTenDiamond;  ///< one and ten hero draws
  double EggOffDaily;                ///< factor of the day's first ten
  int clubCreateDiamond, GrowthFundDiamondNeed, ImpeachDiamond;
  int PrefectReliveNeed, PrefectReliveNeedMech;
  int WorldBossCountDownDiamond, WorldBossInspireDiamond;
};

/// Seconds, unless something else is said.
struct Durations {
  /// For one point.
  int ENDURANCE_TIME, STAMINA_TIME, UPSKILL_TIME, BUFF_ENERGY_FREQUENCY, HEART_RESTORE_FREQUENCY;
  int ClubFBChallegTimeCD;  ///< hours for one challenge of the club dungeon
  int clubReJoinTime;
  int BeImpeachedLessHour;      ///< days for which a club's leader must have been away
  int ImpeachLessHour;          ///< hours of membership
  int CLUBWAR_LIMIT_CLUB_HOUR;  ///< hours of membership
  int CLUBWAR_PROTECT_CD;
  double ClubHero_DelTime, GOLD_POINT_TIME_INTERVAL;
  int PerSpecialShopUpDelateTime;
  int OFFLINE_TIME_DAY_MAX;           ///< hours
  int ACTIVITY_DAY_MAX;               ///< days; an event that lasts longer counts as everlasting
  int GUAJI_SPEED_BASE_TIME;          ///< minutes of idle time for a speed-up
  std::map<int, int> TrialFrequency;  ///< minutes between two events, by the kind of trial
  std::vector<int> TrialFightHour;    ///< hours, by the button that chooses them
  double MERCENARY_RECEff_Time;
  double ANNUNCIATE_STAY, REDPACKET_STAY;
  double EXP_RAID_SINGLE_TIME, EXP_RAID_REST_TIME, EXP_RAID_ALL_TIME;
  int EXP_RAID_FIRSTPOS;  ///< no time: where the first entry of the sweep list stands
  double createHeroCreatestop;
};

/// Counts, caps and factors.
struct Limits {
  int MinChatLevel, CheckChatLimitLevel, CheckChatLimitAct, CheckChatMaxTime, ChatCheckCondition,
      ChatCheckTime;
  int ClubsPerPage, CLUBWAR_LIMIT_CLUB_LV, CLUBWAR_ONE_BUILD_MAX_PLAYER, CLUBWAR_ADDBUFF_ONCE,
      MaxClubFBChalle;
  int DailyMaxPlunderUse, SecretPlunderTotle;
  int GEM_BAG_SIZE_MAX, TEAMHOLY_BAG_MAX;
  int GUAJI_SPEED_BASE_COUNT, GlodHammerEveryDay;
  int GachaShowQuality;  ///< lowest quality of a hero that is shown off when drawn
  /// The start lowers them by the table of exchanges.
  int GachaExcueChangeLevelLimit, GachaExcueChangeVipLimit;
  int WarriorExcueChangeLimitCount, ShopFreeTimesMax, SpecialMaxFreshTimes, MotorDailyTime,
      LOTTERY_DAILY_FREE_TIMES;
  int MAX_SKILLPOINT, BUY_SKILLPOINT__SKILL;
  /// At LordCrusadeLv, for each level above it, and at most.
  int HEART_MIN_LIMIT, HEART_UP_POINT, HEART_MAX_LIMIT;
  int HEART_BUY_ONCE, WELF_RECEIVE_MAX_HEART;
  int MAX_ANNUNCIATE, MAX_REDPACKET;
  double ANNUNCIATE_INSPEED, ANNUNCIATE_OUTSPEED;  ///< interface units a second
  int MaxMessageDelay;
  int MAX_RANK_LEVEL;  ///< steps that make a hero's star
  int MaxChapterPoint, WeaponRemoldLockMaxLimit;
  int AllowToWakeup;                 ///< lowest quality of equipment that can be awakened
  int CAN_EQUIP_LV_ADD;              ///< levels above the player's up to which he can wear equipment
  int HeroLevelUpMultiple;           ///< levels of heroes and equipment for one of the player's
  int LimitLessHouliValueGuijiBuff;  ///< energy that a speed mode takes
  int MERCENARY_BAG_MAX;             ///< percent of health after a reset
  int HeroRuneAttrFillName;          ///< width of an attribute's name; a Chinese character counts 3
  int MAGIC_MAX_CHOOSE;
  double MAGIC_BASE_MULTIPLE, MAGIC_LOW_LIMIT, MAGIC_HIGH_LIMIT;
  int MAGIC_HIGH_LIMIT_LV;
  double MAGIC_NO_MATCH, MAGIC_SINGLE_MATCH, MAGIC_DOUBLE_MATCH;  ///< what a hero adds to the multiple
  int MAGIC_HELP_MAX_SCORE;
  int LOTTERY_ROUND_COUNT, LOTTERY_ROUND_NUM;  ///< cells of the board, and whole rounds before the last one
  /// Seconds a cell; part of the way.
  double LOTTERY_FIRST_START_SPEED, LOTTERY_FIRST_MAX_SPEED, LOTTERY_FIRST_POINT;
  double LOTTERY_SECOND_START_SPEED, LOTTERY_SECOND_MAX_SPEED, LOTTERY_SECOND_POINT;
};

/// The effect on a piece of equipment whose four gems all have that level.
struct GemSetEffect {
  int level;
  int id;
  std::string path;
};

struct Lists {
  std::map<int, std::string> AttributePictures, ExpedBuffAttrPictures;  ///< sprites, by attribute
  /// Attributes in the order shown.
  std::vector<int> NickNamePropertyType, FixsoulPropertyArray, Quality_Of_Practice;
  std::vector<GemSetEffect> EquipPartalSystemIDs;  ///< by rising level
  /// What each adds to others, by a factor.
  std::map<int, std::vector<std::pair<int, double>>> BasePropertyTrans;
  std::map<int, std::string> WarriorMarkEffectIDS;  ///< effects of a god weapon's marks
  /// Windows over which notices show even when the player has turned them off.
  std::vector<std::string> SPECIAL_UI;
  /// Levels that open each slot.
  std::vector<int> HeroOpenGridLevel, ReinforcementsLock, GEM_BOX_OPEN_BY_TEAM_LEVEL;
  std::vector<int> CHARGE_RMB;         ///< total top-up of each first-charge reward
  std::map<int, Items> CHARGE_PRIZES;  ///< these rewards, from 1; `extra` is the effect on the card
  std::vector<int> ChoosePartnersIds;
  glm::vec3 createHeroScale, createHeroEffectScale;
  double createHeroRotateSpeed;  ///< degrees a second
  int MAINCITY_MUSIC;
};

struct Switches {
  bool DEBUG_LOG;          ///< off: the table dump is silent
  bool SkipCreateGuide;    ///< a new account gets its role without prologue and choice
  bool IsChatCheck;        ///< the same message again and again is refused
  bool IsLevelUpEffcet;    ///< the level-up window shows after its effect
  bool IsNullWarriorsSSR;  ///< a game without heroes of the top quality: VIP levels end at 13
  bool MonthCardEnabled, OpenActivityShop;
  int QORM_TYPE_MODE;
};

/// Where players got the game from, and how they pay there. The host's configuration names the channel's type
/// and, for channels that have several, the name of the one among them.
struct Channels {
  std::vector<std::string> NoChargeChannels, ChargeComfirmChannels;  ///< names
  std::vector<std::string> NoReviewChannels;                         ///< types whose builds no store reviews
  std::string NoReviewChannelPart;                      ///< the same for all types that hold this text
  std::map<std::string, std::string> WebChargeAppIds;   ///< the payment page's ids, by the type of game
  std::string WebChargePackage, WebChargePackageAppId;  ///< a package with an id of its own
  /// In account names, between the channel's type and the id that the page knows.
  std::string WebChargeAccountInfix;
};

/// They work on a developer's installation only, see IsDeveloper().
struct DeveloperSettings {
  bool isDebug;           ///< debug lines are written
  bool SaveBattleLog;     ///< each fight record that is replayed also goes to a file
  bool SavePropertyLog;   ///< the same for attribute replies
  bool SERVER_TEST_OPEN;  ///< load test: every request is sent several times
  int SERVER_TEST_OPEN_SEND_TIMES;
  int SERVER_TEST_OPEN_GM_SEND_TIMES;  ///< copies when the developer panel switches the load test on
};

struct CConstantTemplate : OpeningLevels,
                           VipLevels,
                           SpecialIds,
                           Prices,
                           Durations,
                           Limits,
                           Lists,
                           Switches,
                           Channels,
                           DeveloperSettings {
  /// Reads the file; returns what is wrong, a line per error.
  std::string Load();
  /// Changes a setting by its name; returns "" or what is wrong.
  std::string Set(std::string_view name, Json value);
  /// The value of a setting whose name stands in a table, such as an opening level; 0 when there is none.
  double ByName(std::string_view name) const;

  bool IsTeamEquipID(Id id) const { return id >= TEAMEQUIP_ID_MIN && id <= TEAMEQUIP_ID_MAX; }
  bool IsGemID(Id id) const { return id >= GEM_ID_MIN && id <= GEM_ID_MAX; }
  bool IsHeroRuneID(Id id) const { return id >= HERORUNE_ID_MIN && id <= HERORUNE_ID_MAX; }
  bool IsHeroTreasureID(Id id) const { return id >= HEROTREA_ID_MIN && id <= HEROTREA_ID_MAX; }
  bool IsSoulID(Id id) const { return id > SOUL_ID_MIN && id < SOUL_ID_MAX; }
  bool IsMainHeroWeapon(Id id) const { return id > MAINHEROWEAPON_ID_MIN && id < MAINHEROWEAPON_ID_MAX; }
  bool IsClubGiftKillBox(Id id) const { return id >= CLUBGITFBOXKILL_MIN && id <= CLUBGITFBOXKILL_MAX; }
  bool IsEquipAdvanceProp(Id id) const {
    return std::ranges::find(EquipAdvanceProp, id) != EquipAdvanceProp.end();
  }
  bool IsDailyStageID(Id stage) const { return stage >= DAILY_STAGE_MIN && stage <= DAILY_STAGE_MAX; }
  /// Beyond the last main stage.
  bool IsMaxGuajiStage(Id stage) const { return stage > GuaJiStageMaxID; }
  /// The tier of a mine: 1 or 2.
  int GetPlunderLvState(int level) const { return level < PlunderLvHigh ? 1 : 2; }
  /// The effect for the lowest level among four gems; nullptr for none.
  const GemSetEffect* GetCurGemLevelPath(int lowestLevel) const;
  /// The picture of an expedition's buff, "" for an unknown attribute.
  std::string GetExpedBuffPic(int attribute) const;
  /// What a base attribute adds to others; empty for all that are no base attribute.
  const std::vector<std::pair<int, double>>& GetBasePropertyTranConfig(int attribute) const;
};

extern CConstantTemplate ConstantTemplate;
