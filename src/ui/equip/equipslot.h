// A slot of the main character's equipment, as his windows show it.
#pragma once

#include "host/object.h"
#include "logic/item/teamequip.h"

namespace EquipSlotLook {

/// The picture of a piece, or of an item that does the same service, in the frame of its quality.
void ShowPicture(Ref icon, Ref border, Ref background, Id entry);
/// "+5"; nothing for 0.
std::string Plus(int level);
/// The mark of an advanced slot.
void ShowAdvance(Ref badge, int level);
/// The gems in the slot's open places, and the light around `card` that four of them give.
void ShowGems(Ref grid, Ref card, int slot);
/// Without a piece there are none.
void HideGems(Ref grid, Ref card);

}  // namespace EquipSlotLook
