#pragma once

#include <string>
#include <vector>

/// The path of every picture, model and scene that the tables name, in the order of the tables: whoever packs
/// the game for a phone takes these along.
std::vector<std::string> AssetsOfTables();
