// What repeated purchases of a day cost, and a few numbers that follow from the player's level. The server
// has prices of its own; these tell the player what to expect.
#pragma once

#include <cstdint>

namespace GameFormula {

// Diamonds for the next purchase, by how many have been made today.

int GetShopStaminaPrice(int bought);
int GetEndurancePrice(int bought);
int GetShopArenaPrice(int bought);
int GetClubStagePrice(int bought);  ///< a challenge of the club dungeon
int GetShopGoldPrice(int bought);
int GetSpeedUpPrice(int bought);
int GetArtifactActivePrice(int bought);
int GetShopRefreshPrize(int bought);
int GetShopRefreshPrize2(int bought);
int GetRetroactiveCheckInPrice(int bought);

/// The gold that the next purchase of gold brings.
std::int64_t GetShopGold(int bought, int level);
/// Stamina recovers up to here; 0 for a level that does not exist.
int GetMaxStamina(int level);
constexpr int GetLvUpAddStamina(int) { return 10; }

}  // namespace GameFormula
