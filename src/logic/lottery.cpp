#include "logic/lottery.h"

#include <cmath>

#include "data/constanttemplate.h"
#include "logic/hero.h"

CLottery g_Lottery;
CLEARED_AT_LOGIN(g_Lottery);

namespace {

/// How long the marker rests when it has gone that part of its way.
double RestAt(double part) {
  const CConstantTemplate& s = ConstantTemplate;
  if (part < s.LOTTERY_FIRST_POINT)
    return std::lerp(s.LOTTERY_FIRST_START_SPEED, s.LOTTERY_FIRST_MAX_SPEED, part / s.LOTTERY_FIRST_POINT);
  if (part <= s.LOTTERY_SECOND_POINT) return s.LOTTERY_FIRST_MAX_SPEED;
  return std::lerp(s.LOTTERY_SECOND_START_SPEED, s.LOTTERY_SECOND_MAX_SPEED,
                   (part - s.LOTTERY_SECOND_POINT) / (1 - s.LOTTERY_SECOND_POINT));
}

}  // namespace

bool CLottery::IsOpen() const { return m_status == 1 && g_Hero.GetLevel() >= ConstantTemplate.LotteryOpenLv; }

void CLottery::Open() {
  *this = {};
  m_status = 1;
  GiveFreePlays();
}

void CLottery::GiveFreePlays() { m_playFreeTimes = ConstantTemplate.LOTTERY_DAILY_FREE_TIMES; }

std::vector<LotteryStep> CLottery::WayTo(int cell) const {
  constexpr double kLeastRest = 0.1;
  const int cells = ConstantTemplate.LOTTERY_ROUND_COUNT;
  if (cell < 1 || cell > cells) return {};
  const int last = cell > m_startPos ? cell - m_startPos : cells - m_startPos + cell;
  const int all = cells * ConstantTemplate.LOTTERY_ROUND_NUM + last;
  std::vector<LotteryStep> way;
  for (int i = 1; i <= all; ++i)
    way.push_back({kLeastRest + RestAt(double(i) / all), (m_startPos + i - 1) % cells + 1});
  return way;
}
