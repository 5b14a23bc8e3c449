// Points that come back one by one, such as heart points: how many there are and can be is up to their owner.
#pragma once

#include <algorithm>
#include <cmath>

struct ReturningPoints {
  double start = 0;  ///< server time from which the next point is counted; 0: from the next look on
  double wait = 0;   ///< seconds from there on; 0 when the server has told none

  /// Seconds until the next point; 1 while nothing is counted down.
  double LeftTime(double now) {
    if (wait == 0) return 1;
    if (start == 0) start = now;
    return wait - (now - start);
  }

  /// Adds a point if its time has come. The next one takes its whole time from now on, however long the pause
  /// was.
  bool Return(int& points, int most, double interval, double now) {
    if (points >= most || LeftTime(now) > 0) return false;
    ++points;
    *this = {now, interval};
    return true;
  }

  /// Adds all points whose time has come; what has begun of the next interval counts on. Nothing is counted
  /// down any more once `most` is reached, and points beyond it stay.
  void ReturnAll(int& points, int most, double interval, double now) {
    if (wait == 0 || interval <= 0 || now - start < wait) return;
    const double due = std::floor((now - start - wait) / interval) + 1;
    if (points + due > most) {
      points = std::max(points, most);
      *this = {};
    } else {
      points += static_cast<int>(due);
      start += due * interval;
    }
  }
};
