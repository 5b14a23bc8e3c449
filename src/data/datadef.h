// Numbers that tables, messages and features share. They are stored and sent, so none may change.
#pragma once

/// What an item is.
namespace ItemMainTypes {
enum Type : int {
  Null,
  ExpDan,
  XingPo,
  ZhuHunShi,
  EquipmentMaterial,
  MountDan,
  Wing,
  Soul,
  Warrior,
  Point = 10,
  Stamina,
  PlayerExp,
  WarriorsExp,
  Money,
  Skill,
  Other,
  ExpFxq
};
}

/// Of an equipment material.
namespace ItemSubTypes {
enum Type : int { EquipmentMaterialIntact = 1, EquipmentMaterialFragment };
}

/// What using an item does.
namespace UseItemType {
enum Type : int { UseToNone, UseToFixReward, UseToChoose, UseToCompound };
}

/// Which of the player's currencies an item of the kind `Point` is: its sub type.
namespace PointTypes {
enum Type : int {
  Diamond = 1,
  Gold,
  HonorCoin,
  CrusadeCoin,
  ActivityPoint,
  TrainingPoint,
  EnergyPoint,
  MaxPoint = 16,
  PkPoint,
  ClubCoin,
  WBPoint,
  Talent,
  JingPian,
  WuXingPoint = 23,
  Achievement,
  ClubGiftExp
};
}

/// What a price is paid in.
namespace ShopMoneyType {
enum Type : int {
  Gold = 1,
  Diamond,
  Honor = 10,
  Expedition,
  PK,
  WorldStage = 16,
  Club,
  WB = 19,
  Talent,
  JingPian,
  Gas = 23
};
}

namespace CommonTipsBtnType {
enum Type : int { Left = 1, Middle, Right };
}

namespace EquipQuality {
enum Type : int { Normal = 1, Good, Excellent, Epic, Legend };
}

namespace HeroRuneQuality {
enum Type : int { Green = 2, Blue, Purle, Orange, Red };
}

namespace ShopType {
enum Type : int { Normal = 1 };
}

/// The pages of the normal shop; the text "ShopPageName" holds their titles.
namespace ShopPageType {
enum Type : int { Normal = 1, Athletic, Expedition, WorldStage, Club, PK, WB, JingPian };
}

/// The shops whose goods are fixed.
namespace GuaJi_ShopType {
enum Type : int { ExpedNormal = 1, ExpedSecret, ArenaNormal, ClubNormal, RankingNormal };
}

/// The tabs of the bag.
namespace Bag_Type {
enum Type : int { Equip = 1, Item, Soul, Material, Debris, Mech };
}

/// The bags that can be enlarged.
namespace BagSizeType {
enum Type : int { EquipBag = 1, WarriorBag };
}

/// What a list of heroes shows.
namespace HeroType {
enum Type : int { MainHero = 1, Reinforcements, Storehouse, WarriorPicture, ComBineWarriors };
}

/// Which team a team window edits.
namespace TeamWndType {
enum Type : int { Normal = 1, Arena, ArenaAtk, Activity, PK, ResourceLoot };
}

/// What can be bought more than once a day, at a price that rises.
namespace Diamond_Cast_Type {
enum Type : int {
  ForgeSystem = 1,
  GuaJiSpeedUp,
  MineBattle,
  FixsoulFreeFresh,
  PkRankMatch,
  BuyLordHeart,
  BuySpceialFreeTime,
  HeroStageChallenge,
  BuySecretLoot,
  MotorStageBuy
};
}

namespace CHAT_TYPE {
enum Type : int { Whisper, Club, World, Notice, All, GVE, Team, Universe, UniServer };
}
/// The channels that a player can choose, in this order; the text of the same name holds their names.
inline constexpr CHAT_TYPE::Type CHAT_TYPE_POPUP_LIST[] = {CHAT_TYPE::Club, CHAT_TYPE::World,
                                                           CHAT_TYPE::Universe, CHAT_TYPE::UniServer};

/// What the main screen shows.
namespace CITY_MGR {
enum Type : int { CITY = 1, HOME };
}

/// How a battle unit enters the scene.
namespace AppearStatus {
enum Type : int { Hold, Run, Action };
}

/// What a mine yields.
namespace PlunderType {
enum Type : int { Gold = 1, Diamond, Energy };
}

/// The lower and the higher mines.
namespace PlunderLvType {
enum Type : int { Low = 1, High };
}

// The grades of the mines: PlunderType times ten, and the grade from P to S.
namespace ResGoldLvType {
enum Type : int { P_Level = 11, C_Level, B_Level, A_Level, S_Level };
}
namespace ResDiamondLvType {
enum Type : int { P_Level = 21, C_Level, B_Level, A_Level, S_Level };
}
namespace ResEnergyLvType {
enum Type : int { P_Level = 31, C_Level, B_Level, A_Level, S_Level };
}

/// The windows that show a boss as a model.
namespace SceneBoxSystem {
enum Type : int { CrusadeLord = 1, MagicBoss };
}

/// The activities on the page of all activities.
namespace AllActivityType {
enum Type : int { GlodMan = 1, DiaMondMan, ExpeditionMan, SmeltMan, ResrechMan };
}

/// The stage of the tournament of all servers: how many players are left.
namespace SCPKGameType {
enum Type : int { Final = 2, Semifinal = 4, Top_8 = 8, Top_16 = 16, SignUp = 9999 };
}

/// The privilege cards, by their price.
namespace WelfCard_Type {
enum Type : int { SpecialOne = 1, Week = 8, Month = 25, Ultimate = 98 };
}

/// What the player may choose after a battle.
namespace LeaveTypes {
enum Type : int { Retry, Leave, Next, RetWBScene };
}

namespace CityBuildingType {
enum Type : int {
  FriendBoss,
  TreasureStageGoldExp,
  TreasureStageEquipWeapon,
  PK,
  Shop,
  Mail,
  Bag,
  Pve,
  Wingtower,
  Crusade,
  Moba,
  Union,
  Challenge,
  Talk
};
}

/// How a hero is tried out.
namespace HERO_TRY {
enum Type : int { NONE, HERO_NORMAL, HERO_WAKEN };
}
