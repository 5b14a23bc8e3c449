// The event that rewards a top-up each day, and with boxes who does so for days on end.
#pragma once

#include <set>
#include <vector>

#include "lib/json.h"
#include "logic/session.h"

struct ActivelyChargeTemplate;

class CContinuousCharge {
 public:
  int type = 0;               ///< variant, 0 for none
  int openDays = 0;           ///< the event's day, from 1
  int days = 0;               ///< days on end
  std::int64_t rmb = 0;       ///< topped up today
  bool isGet = false;         ///< today's reward has been taken
  double lasttime = 0;        ///< of the last top-up
  std::set<int> coutineGets;  ///< boxes that were taken, by their days

  void SetInfo(const Json& reply);
  const ActivelyChargeTemplate* Today() const;
  /// The boxes of the cycle that runs, the shortest streak first.
  std::vector<const ActivelyChargeTemplate*> Boxes() const;
  bool IsTodayHasCharge() const;
  bool IsBoxReady(const ActivelyChargeTemplate& box) const;
  bool IsHasBoxGet() const;
  void NextDay();
};

extern CContinuousCharge g_ContineCharge;
