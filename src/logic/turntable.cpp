#include "logic/turntable.h"

#include <algorithm>

CTurntable g_turntable;
CLEARED_AT_LOGIN(g_turntable);

static const DailyCounter kFreeTurns("luckywheel", g_turntable.freeTurntable);

void CTurntable::SetTimeLeft(double seconds) {
  if (seconds > 0) end = Timer(seconds);
  else if (!end.IsOver()) end = Timer();
}

void CTurntable::SetProgress(int turns) { progress = std::min(turns, 100); }

void CTurntable::AddLog(const TurntableWin& win) {
  constexpr std::size_t kMost = 50;
  if (win.precious == TurntableWin::Top) superLog.push_back(win);
  if (win.precious == TurntableWin::Notable && log.size() < kMost) log.push_back(win);
}

std::vector<TurntableWin> CTurntable::GetLog() const {
  auto sorted = log;
  std::ranges::stable_sort(sorted, std::greater(), &TurntableWin::entry);
  return sorted;
}

void CTurntable::Abort() {
  SetTimeLeft(0);
  log.clear();
  superLog.clear();
}
