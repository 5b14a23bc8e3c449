// Mines, lords and the expedition where reading their tables takes more than a look-up.
#pragma once

#include "data/template/expbuff.h"
#include "data/template/plundertemplate.h"

namespace Template {

/// What a mine yields, a PlunderType.
int GetPlunderType(const PlunderTemplate& mine);

/// The mines on a page, by their places.
using MinePage = std::vector<const PlunderTemplate*>;
/// The pages of the low or high mines (PlunderLvType) that yield the same. The public mine is the last page.
const std::vector<MinePage>& GetPlunderTempByType(int area, int type);
/// One of these pages, counted from 1; empty when there is none.
const MinePage& GetPlunderTempByTypePage(int area, int type, int page);

/// The bonus against a lord after so many attacks on him; it grows up to the last one of his list.
int GetCrusadeBuffTemplate(int lord, int attacks);
/// What sparing the rest of the way to a lord costs in diamonds; 0 when there is none left.
int GetCrusadeSpeedCost(double seconds);

/// The stars that open the expedition's chest after this one; the first chest after 0, and 0 after the last.
int GetNextExpRewardStar(int stars);
/// The choice of bonuses after that of this floor; the first one after 0, nullptr after the last.
const ExpBuff* GetNextExpBuffTemplate(int floor);

}  // namespace Template
