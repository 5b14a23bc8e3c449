// Most features open at a player level.
#pragma once

/// The player has reached the level that a feature asks for. 0 is open to everybody. `tell` shows a player
/// who has just asked for the feature from which level on it opens.
bool IsFunctionOpened(int level, bool tell = false);
