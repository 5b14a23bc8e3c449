// What a holiday brings beside its top-ups: gifts for coming, and things to exchange for what was found.
#pragma once

#include <map>
#include <set>
#include <vector>

#include "lib/json.h"
#include "logic/session.h"

struct ActiveExchangeTemplate;
struct FestivalDayTemplate;

class CHolidayEvents {
 public:
  // Gifts for days on which the player has come.

  int festivalType = 0;  ///< variant
  int logindays = 0;
  std::set<int> claimedDays;
  std::vector<const FestivalDayTemplate*> LoginGifts() const;
  bool IsLoginGiftReady(const FestivalDayTemplate& gift) const;

  // Exchanges.

  int exchangeType = 0;
  std::map<int, int> exchanged;  ///< today, by `pos`
  std::vector<const ActiveExchangeTemplate*> Exchanges() const;
  int ExchangesLeft(const ActiveExchangeTemplate& exchange) const;

  void NextDay();
};

extern CHolidayEvents g_HolidayEvents;
