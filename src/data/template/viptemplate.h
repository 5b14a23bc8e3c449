#pragma once

#include "data/template.h"

/// What VIP levels grant: attempts that may be bought in a day, free refreshes, conveniences (1 = on).
namespace VipRightsTypes {
enum Type {
  NeedMoney,
  BuyGoldCount,
  ShopMarketItemCount,
  ShopMarketFreeResetCount,
  StageRaidPointExtra,
  BuyStaminaCount,
  StageVipReward,
  StageChallengeCountResetCount,
  FriendBossCooldown,
  BuySkillPoint,
  PvpChallengeCount,
  PvpCoolDown,
  StageRaidBatch,
  AutoEnchanting,
  MaxSkillPoint,
  ShopWingItemCount,
  ShopWingFreeResetCount,
  ShopMountItemCount,
  ShopMountFreeResetCount,
  AutoUpstar,
  CrusadeResetCount,
  CrusadeGoldRate,
  ShopSlot,
  StageRaidWithMoney,
  WeaponSoulResetCDCount,
  HolyBagSize,
  WingAutoUp,
  EquipAutoEh,
  BuyEndurance,
  BuyArena,
  ResetExpedition,
  CheckIn,
  AlterAdvanced,
  TeamEquipBag,
  ShopQuickly,
  HotHero = 36,
  VipExp,
  DiamondsWheel,
  ClubFBChallenge,
  GveRewardRate,
  ForgeRefresh,
  GuaJiSpeedUp,
  FixSoulFresh,
  PkRankPiPeiTimes,
  LordHeart,
  HeroStageChallenge,
  SecretLoot,
};
}

/// A right and its value at each VIP level.
struct VipTemplate {
  int entry;
  int level0, level1, level2, level3, level4, level5, level6, level7;
  int level8, level9, level10, level11, level12, level13, level14, level15;
  std::string desc;  ///< a note of the designers

  /// The levels that the table has.
  static constexpr int kTopLevel = 15;
  /// The highest level that is shown and granted; some builds stop earlier.
  static int MaxLevel();

  /// The right's value; levels above the highest count as the highest.
  static int GetEffect(int level, int right);
  /// The same, but levels above the highest have nothing.
  static int FuncEffect(int level, int right);
  /// The lowest level at which a convenience is on; nothing when none has it.
  static std::optional<int> GetOpenLevel(int right);
  static bool CanFunc(int level, int right) { return FuncEffect(level, right) > 0; }

  /// The top-up total and the VIP score at which a level begins, and what lies between it and the one before.
  static int NeedMoney(int level) { return GetEffect(level, VipRightsTypes::NeedMoney); }
  static int GapNeedMoney(int level) { return NeedMoney(level) - NeedMoney(level - 1); }
  static int NeedVipExp(int level) { return GetEffect(level, VipRightsTypes::VipExp); }
  static int GapNeedVipExp(int level) { return NeedVipExp(level) - NeedVipExp(level - 1); }

  /// Turns of the diamond wheel in a day.
  static int WheelTimes(int level) { return GetEffect(level, VipRightsTypes::DiamondsWheel); }

  /// Progress towards the next level, for a bar and the text on it.
  struct Progress {
    std::string text;
    double fraction;
  };
  /// Nothing where the next level asks for no score.
  static std::optional<Progress> VipSliderLabel(int level, std::int64_t score);

  /// The lowest level at which fights against the world's boss pay more than `rate` times; -1 when none does.
  static int GetNextRewardRateVipLevel(int rate);
};
