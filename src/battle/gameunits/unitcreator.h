// Brings units into the scene.
#pragma once

#include "battle/gameunits/baseunit.h"
#include "battle/gameunits/effectcreator.h"

namespace UnitCreator {

/// Loads the model and makes the unit, under `parent`. The callback gets it in a later step, or nothing when
/// it can't be made; a parent that is gone by then takes no unit, and nobody is called.
void CreateUnit(UnitInfo info, Ref parent, std::function<void(Unit)> callback);
/// The bearer of a side's shields, without a model.
Unit CreateShieldUnit(int slot, Ref parent);

}  // namespace UnitCreator
