#pragma once

#include "data/template.h"

/// What a tab of the welfare window is about.
namespace WELF_TYPE {
enum Type {
  Card = 1,
  Lv,
  CheckIn,
  Foundation,
  CDKey,
  TotalCharge,
  DiamondTurn,
  LevelRank,
  FightRank,
  CoutinueCharge,
  SmashEgg,
  GoldMan,
  DiamondMan,
  ExpeditionMan,
  SmeltMan,
  ResrechMan,
  ChargeSingle,
  ChargeRank,
  SpecialOffer,
  FortuneCat,
  WatchStar,
  HolidayLogin = 51,
  HolidayExc,
  DiscountShop,
  HolidayCharge,
  ChargeHappy,
  chargeReturn,
  ChristmasTree
};
}

/// The tabs of the welfare window, in their order.
struct WelfareTemplate {
  int entry;
  int interface;   ///< page: 1 welfare, 2 events, 3 holidays
  int type;        ///< WELF_TYPE
  int activeType;  ///< AllActivityType for the contests
  std::string name;
  std::string pic;
  int level;           ///< locked for players below it
  std::string detail;  ///< the rules, in words
};
