#pragma once

#include "data/template.h"

/// Where a quest is shown, and how its reward is fetched.
namespace QUEST_MODE {
enum Type {
  QUEST_MODE_Daily = 1,
  QUEST_MODE_Branch,  ///< handed in at a building of the city
  QUEST_MODE_Main,
  QUEST_MODE_Achieve = 6,
  QUEST_MODE_HeroChange,  ///< a condition of the main character's next rebirth
};
}

/// What is to be done. The server counts; the client knows the way there.
namespace QUEST_TYPE {
enum Type {
  QUEST_TYPE_NPCTalk = 1,
  QUEST_TYPE_KillCreature,
  QUEST_TYPE_EquipStrengthen,
  QUEST_TYPE_EquipAdvance,
  QUEST_TYPE_UpHeroLevel,
  QUEST_TYPE_WarriorAdvance,
  QUEST_TYPE_WarriorSkillUpgrade,
  QUEST_TYPE_WarriorGodUpgrade,
  QUEST_TYPE_WarriorCount,
  QUEST_TYPE_WarriorWingAdvance,
  QUEST_TYPE_WarriorStarUp,
  QUEST_TYPE_WarriorUseExpItem,
  QUEST_TYPE_GodWeaponStrengthen,
  QUEST_TYPE_EquipHolyItem,
  QUEST_TYPE_TeamChange,
  QUEST_TYPE_GetHero,
  QUEST_TYPE_NormalStage = 21,
  QUEST_TYPE_EliteStage,
  QUEST_TYPE_QuickStage,
  QUEST_TYPE_PVPCount,
  QUEST_TYPE_PVPWinCount,
  QUEST_TYPE_BuyStamina,
  QUEST_TYPE_MoneyTreasure,
  QUEST_TYPE_GetRaidTicket,
  QUEST_TYPE_ChargeCount,
  QUEST_TYPE_DiamondConsume,
  QUEST_TYPE_armament,
  QUEST_TYPE_herostar,
  QUEST_TYPE_heroadvance,
  QUEST_TYPE_equipintensify,
  QUEST_TYPE_equipadvance,
  QUEST_TYPE_promotionfight,
  QUEST_TYPE_stagestar,
  QUEST_TYPE_maxhit,
  QUEST_TYPE_goodname,
  QUEST_TYPE_threestar,
  QUEST_TYPE_threestaintensifyr,
  QUEST_DAILY_ACTIVITY,
  QUEST_DAILY_DEFY,
  QUEST_DO_LOOT,
  QUEST_DO_EXPED,
  QUEST_FRIEND_CARD,
  QUEST_TURN_EGG,
  QUEST_TYPE_GodStar,
  QUEST_GVE,
  QUEST_WORLDSTAGE,
  QUEST_BOSS,
  QUEST_CLUB_INVEST,
  QUEST_EQUIP_FRESH,
  QUEST_EXPLORE,
  QUEST_WORSHIP,
  QUEST_DEIFY_DEFT,
  QUEST_HOLY_DEFT,
  QUEST_LOOT_TIME,
  QUEST_EXP_TIME,
  QUEST_GVE_PASS,
  QUEST_FOUREXIT_TIME,
  QUEST_ARES_LV,
  QUEST_NET_SEARCH,
  QUEST_EXPEDITION,
  QUEST_ARENA,
  QUEST_STRIVE,
  QUEST_GODWEAPON_UNLOCK,
  QUEST_EQUIPMENT_UPGRADE,
  QUEST_EQUIPMENT_REFIT = 70,
  QUEST_CLUB_BATTLE,
  QUEST_HERO_COLLECT = 81,
  QUEST_DAILY_TALKWORLDCHANNEL,
  QUEST_HAS_ALLFRIEND,
  QUEST_DEFINE_TIMES,
  QUEST_WB_KILLNUM,
  QUEST_BOSS_THREE_STARS,
  QUEST_ACTIVE_MERCENARY_MAP,
  QUEST_MERCENARY_COLLECT,
  QUEST_RESOURCE_BATTLE,
  QUEST_RECYCLE,
  QUEST_EQUIP_RECYCLE,
  QUEST_DAILY_QUEST_TIMES,
  QUEST_FIGHT_SPEED_UP,
  QUEST_EQUIP_CREATE,
  QUEST_WEAR_GEM,
  QUEST_DAILY_CHARGE,
  QUEST_WARRIOR_QUALITY_NUMS,
  QUEST_EQUIP_ADVANCE_NUMS,
  QUEST_WEAR_EQUIP_NUMS,
  QUEST_WEAR_QUALITY_EUQIP_NUMS,
  QUEST_WARRIOR_LEVEL_NUMS,
  QUEST_BAG_SIZE_UP_NUMS,
  QUEST_WARRIOR_BAG_SIZE_UP_NUMS,
  QUEST_WEAR_GEM_NUMS,
  QUEST_POURCARD_NUMS,
  QUEST_PLUNDER_NUMS,
  QUEST_LAYEROUT_NUMS,
  QUEST_EQUIP_TRAIN,
  QUEST_WARRIOR_RELIVE,
  QUEST_WARRIOR_HELP,
  QUEST_GUAJI_SPEED,
  QUEST_PLUNDER_DIAMONDNUMS,
  QUEST_CHALLEGE,
  QUEST_PKACTIVITY,
  QUEST_LORDCRUSADE,
  QUEST_WING,
  QUEST_MAGICSCOOL,
  QUEST_HEROCHANGE,
  QUEST_MOTOR,
  QUEST_PKACTIVITYTIME,
  QUEST_WARRIORDESCOMDEN,
  QUEST_WARRIORDESMEMEROTY,
  QUEST_WARRIOTREASURE,
  QUEST_WARRIOWEAPON,
  QUEST_TASK,
  QUEST_HEROTRIAL,
  QUEST_HEROSCREACA,
  QUEST_HERODRESS,
  QUEST_CROSSPK
};
}

struct QuestTemplate {
  int id;
  std::string name;
  std::string icon;
  int mode;       ///< QUEST_MODE
  int needLevel;  ///< for daily quests and achievements
  int maxlevel;
  int needStageEntries;  ///< a stage to pass first, 0 for none
  int type;              ///< QUEST_TYPE
  int type2;             ///< 1: no button leads there
  int typeData;          ///< the stage, or the level, number of heroes ... that counts
  int guideNpc;
  int typeDataCount;  ///< how often, how many; the level to reach
  int idPrevQuest;
  int finishNpc;             ///< building of the city, 0 for the usual one
  std::vector<int> prizeID;  ///< a reward, or one for each profession
  std::string desc;
};
