// Why may a hero not stand there? The key of the text that tells, which takes his name; "" when he may. The
// list that leaves him out, the button and the drop all ask the same.
#pragma once

#include "logic/warrior.h"

namespace WhyNot {

/// A team takes each character once.
std::string_view InTeam(Id hero, const TeamLayout& team);
/// Both teams together take each character once, and the main team needs an open slot for him.
std::string_view JoinMainTeam(Id hero);

}  // namespace WhyNot
