// The runes of the player of ./play.
#pragma once

namespace Demo {

/// All of them. Who wears them is told by his heroes.
void TellRunes();

}  // namespace Demo
