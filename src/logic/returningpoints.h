// Points that come back one by one, such as heart points: how many there are and can be is up to their owner.
#pragma once

#include <algorithm>
#include <cmath>

#include "lib/clock.h"

struct ReturningPoints {
  std::optional<Timer> next;  ///< until the next point is there; nothing while none is awaited
  /// As the server tells it: no time stands for none on its way.
  void SetNext(Timer time) { next = time.IsOver() ? std::nullopt : std::optional(time); }

  /// Adds a point if its time has come. The next one takes its whole time from now on, however long the pause
  /// was.
  bool Return(int& points, int most, double interval) {
    if (points >= most || !next || !next->IsOver()) return false;
    ++points;
    next = Timer(interval);
    return true;
  }

  /// Adds all points whose time has come; what has begun of the next interval counts on. Nothing is awaited any
  /// more once `most` is reached, and points beyond it stay.
  void ReturnAll(int& points, int most, double interval) {
    if (interval <= 0 || !next || !next->IsOver()) return;
    const double due = std::floor(next->Passed() / interval) + 1;
    if (points + due > most) {
      points = std::max(points, most);
      next.reset();
    } else {
      points += static_cast<int>(due);
      next = Timer(due * interval - next->Passed());
    }
  }
};
