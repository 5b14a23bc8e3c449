#include "lib/clock.h"

#include <algorithm>

TimeParts SecondToTime(double seconds, bool withDays) {
  // The difference of two times is often a hair less than the whole second that it stands for.
  auto rest = static_cast<long long>(std::clamp(seconds + 1e-6, 0.0, 1e15));
  TimeParts parts{};
  if (withDays) parts.d = rest / 86400, rest %= 86400;
  parts.h = rest / 3600;
  parts.m = rest % 3600 / 60;
  parts.s = rest % 60;
  return parts;
}
