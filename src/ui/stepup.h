// A step up: what a level, a break or another step makes of the attributes, and how many of them can be paid
// at once.
//
//   Show(m_wnd[Step], StepUp{"Lv.3", "Lv.4", {{PropertyType::HP, "生命:120", "生命:150"}}});
//   int levels = StepsToPay(5, [](int steps) { return WingCost(steps); });
//
// The layout takes in the part "StepUp".
#pragma once

#include <string>
#include <vector>

#include "ui/cost.h"

struct StepUp {
  std::string now, next;  ///< what the two are called; no `next` at the top
  struct Line {
    int attribute;
    std::string before, after;
  };
  std::vector<Line> lines;
};

void Show(Ref part, const StepUp& step);

/// As many steps as the player can pay together, at most so many. `cost` tells what the first of them cost
/// in all.
template <class CostOfSteps>
int StepsToPay(int most, CostOfSteps cost) {
  int steps = 0;
  while (steps < most && cost(steps + 1).IsMet()) ++steps;
  return steps;
}
