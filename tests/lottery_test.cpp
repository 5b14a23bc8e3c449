// The marker of the lottery: whole rounds, then on to its cell; it starts and ends slowly.
#include <numeric>

#include "logic/lottery.h"
#include "tabletest.h"

using Lottery = TableTest;

TEST_F(Lottery, TheMarkerWalksRoundsAndThenToItsCell) {
  struct Case {
    int start, end, steps;
  };
  const Case cases[] = {{1, 5, 40}, {5, 5, 48}, {10, 3, 41}, {12, 1, 37}, {1, 13, 0}, {1, 0, 0}};
  for (auto [start, end, steps] : cases) {
    CLottery lottery;
    lottery.m_startPos = start;
    const auto way = lottery.WayTo(end);
    ASSERT_EQ(std::ssize(way), steps) << start << " to " << end;
    if (!way.empty()) EXPECT_EQ(way.back().cell, end);
    for (int at = start; auto& step : way) EXPECT_EQ(step.cell, at = at % 12 + 1);
  }
}

TEST_F(Lottery, TheWalkTakesAFewSeconds) {
  const auto way = CLottery().WayTo(5);
  const double all =
      std::accumulate(way.begin(), way.end(), 0.0, [](double sum, auto& step) { return sum + step.rest; });
  EXPECT_NEAR(all, 8.7, 0.1);
  EXPECT_GT(way.front().rest, way[20].rest);
  EXPECT_GT(way.back().rest, way[20].rest);
}
