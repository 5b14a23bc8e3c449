// The server's clock: every countdown, cool-down and daily limit is measured on it.
#pragma once

struct ServerClock {
  double deltaTime = 0;          ///< this frame's time with the game speed applied
  double unscaledDeltaTime = 0;  ///< this frame's time without it
  double realTime = 0;           ///< real seconds since the app started, for throttles; the host keeps it
  double serverTimeInner = 0;    ///< the last server time stamp
  double lastTime = 0;           ///< the real time at which it came

  /// Seconds, with fractions. Runs with real time whatever the game speed, never backwards between two
  /// stamps.
  double GetServerTime() const { return serverTimeInner + (realTime > lastTime ? realTime - lastTime : 0); }

  /// What is no time is ignored: it would throw every countdown back to 1970, or far beyond the year 5000.
  void SetServerTime(double stamp) {
    if (!(stamp > 0 && stamp < 1e11)) return;
    serverTimeInner = stamp;
    lastTime = realTime;
  }
};

inline ServerClock Time;

/// So many real seconds have passed since a moment. Forty frames of 0.05 s are a hair less than 2, and count.
inline bool HasPassed(double since, double seconds) { return Time.realTime - since >= seconds - 1e-6; }

/// Seconds of the server's clock since a moment. A clock that was put back since then counts from now on.
inline double SecondsSince(double& moment, double now) {
  if (moment > now) moment = now;
  return now - moment;
}

/// Seconds split for display. Days can be left out: their hours are then counted as hours.
struct TimeParts {
  long long d, h, m, s;
};
TimeParts SecondToTime(double seconds, bool withDays = true);
