// The carnival of ./play follows the player's level, his main stage and his top-ups.
#pragma once

namespace Demo {

void TellCarnival();
int StagesPassed();  ///< the last main stage behind him

}  // namespace Demo
