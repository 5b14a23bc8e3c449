// The buffs of a unit.
#include "battle/gameunits/baseunit.h"

void BaseUnit::AttachBuff(const BuffGiven&) {}
bool BaseUnit::CheckHasSameBuff(int, int) const { return false; }
bool BaseUnit::OnRoundEndCheckBuff(double) { return false; }
void BaseUnit::RemoveBuffWhenHurt() {}
void BaseUnit::RemoveBuffWhenDisperse(int, int) {}
void BaseUnit::ClearAllBuff() {}
void BaseUnit::DoBuffAnimation(std::string_view, bool) {}
