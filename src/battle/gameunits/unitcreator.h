// Brings units into the scene.
#pragma once

#include "battle/gameunits/baseunit.h"
#include "battle/gameunits/effectcreator.h"

class WindowUnit;

namespace UnitCreator {

/// Loads the model and makes the unit, under `parent`. The callback gets it in a later step, or nothing when
/// it can't be made; a parent that is gone by then takes no unit, and nobody is called.
void CreateUnit(UnitInfo info, Ref parent, std::function<void(Unit)> callback);
/// The same for the motorcycle on which the main character rides.
void CreateMainHeroMotor(UnitInfo info, Ref parent, std::function<void(Unit)> callback);
constexpr Id kMotor = 1295801;  ///< its avatar
/// The bearer of a side's shields, without a model.
Unit CreateShieldUnit(int slot, Ref parent);
/// Lets the model of an avatar in a window play its clips: `PlayAnimation("Occupy")`. It ends with the model.
std::shared_ptr<WindowUnit> CreateWindowUnit(Ref model, Id avatar);

}  // namespace UnitCreator
