// The lucky turntable, an event: a wheel of prizes, boxes for the turns, and who has won what.
#pragma once

#include <set>
#include <string>
#include <vector>

#include "lib/clock.h"
#include "logic/counters.h"
#include "logic/session.h"

struct TurntableWin {
  int entry = 0;  ///< the server counts them: the larger, the newer
  std::string name;
  Items prize;  ///< the first counts
  int precious = 0;

  enum Precious { Top = 1, Notable };
};

class CTurntable {
 public:
  int id = 0;                     ///< which variant turns, as the tables number them
  std::int64_t totalDiamond = 0;  ///< in the pool
  Timer end;
  int progress = 0;      ///< turns that count for the boxes, at most 100
  std::set<int> opened;  ///< boxes, by their places
  std::vector<TurntableWin> log, superLog;

  /// Free turns taken today; below 0 until the server tells. Then none can be taken, but the city calls him to look.
  int freeTurntable = -1;

  double GetTimeTotal() const { return end.IsOver() ? 0 : end.Left(); }
  /// Once it is over it stays so, however often that is told.
  void SetTimeLeft(double seconds);
  void SetProgress(int turns);
  /// Common wins are not kept, nor notable ones once there are fifty.
  void AddLog(const TurntableWin& win);
  std::vector<TurntableWin> GetLog() const;  ///< the notable ones, the newest first
  void Abort();
};

extern CTurntable g_turntable;
