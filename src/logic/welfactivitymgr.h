// Timed events, privilege cards and what else the welfare window offers.
#pragma once

#include <map>
#include <vector>

#include "data/datadef.h"
#include "lib/json.h"
#include "logic/session.h"

/// The kinds of timed events.
namespace ActivityType {
enum Type : int {
  SpecialOffer = 3,
  TotalCharge = 5,
  SingleCharge,
  DailyCharge,
  LevelRank,
  FightRank,
  ContinuousChare,
  SmathEgg,
  ChargeReturn = 14,
  VIPSpecial,
  DiamondTotal,
  ChargeRank = 18,
  DiscountShop = 21,
  GroupBuy = 23,
  DiamondTurntable = 27,
  AllActivity = 31,
  HolidayLogin = 51,
  HolidayExc,
  Holiday,
  ChargeHappy,
  SuperHero = 999
};
}

/// A privilege card that the player has bought.
struct WelfCardInfo {
  int RMB;  ///< its price, which tells which one it is: WelfCard_Type
  int buytimes;
  int dailytimes;  ///< claims made today
  double remaindays;
};

/// Something that is sold for diamonds so many times.
struct SpecialOffer {
  int id;
  Items rewardItem;
  int times, buytimes;  ///< in all, and left
  int diamond, costPrice;
  std::string desc;
  int vip;
};

class CWelfActivityMgr {
 public:
  // Events. Each is over at a date of the server; contests of AllActivity have one each.

  void SetEventTime(int kind, double secondsLeft, int contest = 0);
  double GetEventEnd(int kind, int contest = 0) const;
  double GetEventTime(int kind, int contest = 0) const;  ///< seconds left, 0 for none
  /// Forgets those that are over; true when there were any.
  bool EndEvents(double now);
  double GetNewCoutinueTime() const { return GetEventTime(ActivityType::ContinuousChare); }

  // Cards.

  std::vector<WelfCardInfo> cards;
  /// One has been bought or used.
  void UpdateCardInfo(WelfCardInfo card);
  const WelfCardInfo* GetWelfCardInfoByRmb(int card) const;
  bool IsBuyCardLeastOnce(int card) const;
  /// Diamonds of today wait.
  bool IsCardRedBtnShow() const;
  void RefreshClaimTimes();  ///< another day

  // Offers of two kinds: SpecialOffer and DiscountShop.

  std::map<int, std::vector<::SpecialOffer>> offers;
  void LoadSpecialInfo(int kind, int variant, double secondsLeft, const std::map<int, int>& bought);
  void ClearSpecialInfo(int kind);

 private:
  std::map<std::pair<int, int>, double> ends;
};

extern CWelfActivityMgr g_WelfActivityMgr;
