// What the server gives for coming: in its first seven days, for each day of the month, for levels and time
// online, for time away, and the fruit that can be caught at some hours.
#pragma once

#include <string>
#include <vector>

#include "lib/json.h"

struct ActivityLvCfg;

struct CheckInInfo {
  int month;       ///< 1 to 12
  int checkinnum;  ///< days on which he has checked in
  int cansign;     ///< 1: he can today
  int supply;      ///< missed days that he has made up for
  int maxnum;      ///< days of the month so far, with today
};

class CServerAwards {
 public:
  // The first seven days.

  enum DayState : int { Taken = 1, Ready, Ahead };
  std::vector<DayState> openaward;  ///< empty until the server tells
  bool areDaysOld = false;          ///< he has to ask for them again
  bool OABFlag = false;             ///< he has looked at them, so that nothing calls him any more
  void SetOpenAwardFlag(int day);   ///< its award, from 1, has been taken
  bool IsOpenAwardPrompt() const;
  bool IsReceiveAllAward() const;
  int GetOpenDay() const;                  ///< the day that he has reached, 0 before the first
  std::string GetOpenAwardBubble() const;  ///< what calls him to it; "" for nothing

  std::optional<CheckInInfo> checkInInfo;
  bool isCheckInOld = false;  ///< he has to ask for it again
  /// Of today; nullptr while the server has not told.
  const CheckInInfo* CheckIn() const { return checkInInfo && !isCheckInOld ? &*checkInInfo : nullptr; }
  bool IsCheckInPrompt() const { return checkInInfo && checkInInfo->cansign == 1; }
  /// The missed days for which a player of that VIP level can still make up.
  int GetCheckInSupplyNum(int vip) const;

  // 1: it has been taken.

  std::vector<int> onlinePrizeInfo, lvPrizeInfo;
  bool IsGetLvPrize(int index) const;  ///< from 1
  /// A gift of ActivityLvCfg can be taken now, or later.
  bool IsLvPrizeReady(const ActivityLvCfg& gift) const;
  bool HasLvPrizeLeft() const;

  // The cat's gold and the guardian's hearts.

  bool isGiving = false;                       ///< they give now, each once a day
  int freeCatCharge = 0, freeHeartCharge = 0;  ///< taken today
  bool IsGoldFree() const { return isGiving && freeCatCharge < 1; }
  bool AreHeartsFree() const { return isGiving && freeHeartCharge < 1; }

  bool bFruitOpen = false, bFruitGet = false;  ///< it can be caught now, and has been today
  int score = 0, stamina = 0;                  ///< how well, and what that has brought
  void SetFruitOpen(bool open);

  double offlineTimeGet = 0, offlineTimeLeft = 0;  ///< seconds away that were paid for, and in all

  void NextDay();
  /// The server counts the days anew. Until it has told of them, dots stay as they were.
  void CountAnew();
};

extern CServerAwards g_ServerAwards;
