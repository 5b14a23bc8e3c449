// A step that raises a hero, as the pages of his window show it: what it makes of his attributes, and what
// it costs. The layout takes in the part "HeroStep".
#pragma once

#include "logic/warrior.h"
#include "ui/stepup.h"

struct HeroStep {
  StepUp change;
  std::int64_t gold = 0;     ///< shows as a price
  std::string levelMissing;  ///< in place of that
  std::string talent;        ///< that it brings, or a later one
  Cost cost;                 ///< its items show as cards
};
void Show(Ref part, const Warrior& hero, const HeroStep& step);

/// There is no next step: what he has by now.
void ShowTop(Ref part, const Warrior& hero, const PropertyPairs& attributes, const std::string& first,
             const std::string& second = {});

/// All that he has of each attribute, before and after a step from one bonus to the next. With `taken` he has
/// the next one already.
std::vector<StepUp::Line> LinesOf(const Warrior& hero, const PropertyPairs& from, const PropertyPairs& to,
                                  bool taken = false);

/// "韩铮+3"
std::string Plus(const std::string& name, int level);
