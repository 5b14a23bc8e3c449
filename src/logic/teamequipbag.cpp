#include "logic/teamequipbag.h"

#include "logic/datapool.h"

Property CTeamEquipBag::GetHeroProperty() const { return g_DataPool.GetProperOfFxisoule(); }

double CTeamEquipBag::GetHeroBattleTemp() const {
  if (!heroBattleTemp) heroBattleTemp = GetHeroProperty().GetPower();
  return *heroBattleTemp;
}
