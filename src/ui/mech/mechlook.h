// How mechs show in all their windows.
#pragma once

#include "data/template/treasurerefinetemplate.h"
#include "data/template/treasurestrengtemplate.h"

namespace MechLook {

/// What a level of strengthening gives: "攻击 +278".
std::string Gain(const std::pair<int, double>& attribute, std::string_view mark = " +");
/// How much a level of refining raises that: "攻击 +1.5%".
std::string Raise(const std::pair<int, double>& attribute, std::string_view mark = " +");
/// A line for each attribute of a level. There may be no such level.
std::string Gains(const TreasurestrengTemplate* level, std::string_view mark = " +");
std::string Raises(const TreasurerefineTemplate* level, std::string_view mark = " +");

}  // namespace MechLook
