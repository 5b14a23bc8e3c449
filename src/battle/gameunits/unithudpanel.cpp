#include "battle/gameunits/unithudpanel.h"

#include "battle/gameunits/baseunit.h"

namespace {

enum Position { HP, RAGE1 = 2, RAGE2, SKILL_NAME = 8, ALL, TALK, TALK_TEXT = 12 };

constexpr double kRageOfBar = 4;

}  // namespace

void UnitHudPanel::Init(Ref hud, const BaseUnit& unit) {
  obj = hud;
  obj->active = isShown;
  obj[ALL]->active = !unit.serverInfo.alwaysHide;
  UpdateInfo(unit);
}

void UnitHudPanel::Show(bool show) {
  isShown = show;
  obj->active = show;
}

void UnitHudPanel::UpdateInfo(const BaseUnit& unit) {
  if (!obj) return;
  const UnitInfo& info = unit.serverInfo;
  double rage = info.angry.value_or(0);
  obj[HP]->value = info.maxHp > 0 ? double(info.hp) / double(info.maxHp) : 0;
  obj[RAGE1]->value = std::clamp(rage / kRageOfBar, 0.0, 1.0);
  obj[RAGE2]->value = std::clamp(rage / kRageOfBar - 1, 0.0, 1.0);
}

void UnitHudPanel::ShowSkillName(std::string_view name) {
  if (!obj) return;
  obj[SKILL_NAME]->text = name;
  obj[SKILL_NAME]->PlayTweens(Object::ALL);
}

void UnitHudPanel::ShowTalk(std::string_view text) {
  if (!obj) return;
  obj[TALK_TEXT]->text = text;
  obj[TALK]->active = true;
  obj[TALK]->PlayTweens();
}

void UnitHudPanel::HideTalk() {
  if (obj) obj[TALK]->active = false;
}

bool UnitHudPanel::IsTalking() const { return obj && obj[TALK]->IsActive(); }
