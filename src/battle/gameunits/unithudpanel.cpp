#include "battle/gameunits/unithudpanel.h"

#include <algorithm>

#include "battle/gameunits/baseunit.h"
#include "data/template/creaturetemplate.h"
#include "data/template/warriorcardtemplate.h"
#include "data/uihelper.h"
#include "host/scripthelp.h"
#include "lib/text.h"
#include "logic/hero.h"

namespace {

enum Position {
  HP,
  HP_BACK,
  RAGE1,
  RAGE2,
  FULL_RAGE = 5,
  BUFFS,
  SKILL_NAME = 8,
  ALL,
  TALK,
  TALK_TEXT = 12,
  HP_THUMB,
  NAME = 15,
  NPC,
  NPC_NAME,
  NPC_RED = 19
};

/// "title·name" without the title, in the colour of its quality.
std::string Colored(const std::string& name, int quality) {
  const std::vector<std::string> parts = Split(name, "·");
  return UIHelper::GetWarriorColor(quality) + (parts.size() > 1 ? parts[1] : name);
}

std::string NameOf(const UnitInfo& info) {
  if (info.isCreature || info.isUnDestroyCreature) {
    const auto* kind = Find<CreatureTemplate>(info.cretureEntry);
    return kind ? Colored(kind->name, kind->quality) : "";
  }
  const auto* card = info.isWarrior ? Find<WarriorCardTemplate>(info.warriorEntry) : nullptr;
  if (!card) return "";
  std::optional<int> breaks = info.stars;
  if (WarriorPtr own = breaks ? nullptr : g_Hero.GetWarrior(info.serverId)) breaks = own->data.stars;
  if (!breaks) return "";
  return Colored(card->name, card->quality) + (*breaks > 0 ? "+" + std::to_string(*breaks) : "");
}

}  // namespace

RageBars::RageBars(const UnitInfo& info) {
  constexpr double ofBar = 4;
  const double rage = info.angry.value_or(0);
  first = std::clamp(rage / ofBar, 0.0, 1.0);
  second = std::clamp(rage / ofBar - 1, 0.0, 1.0);
  isFull = rage >= 2 * ofBar;
}

void UnitHudPanel::Init(Ref hud, const BaseUnit& unit) {
  const UnitInfo& info = unit.serverInfo;
  obj = hud;
  obj->active = isShown;
  obj[TALK]->active = false;
  obj[ALL]->active = !info.alwaysHide && !info.isNPC;
  obj[NPC]->active = !info.alwaysHide && info.isNPC;
  if (info.isNPC) {
    obj[NPC_NAME]->text = info.name;
    obj[NPC]->position = {0, float(info.nameHeight), 0};
  }
  if (info.isMainHero)
    for (int hidden : {HP, HP_BACK, RAGE1, RAGE2, BUFFS, NAME}) obj[hidden]->active = false;
  obj[NAME]->text = NameOf(info);
  UpdateInfo(unit);
  UpdateBuffs(unit);
}

void UnitHudPanel::Show(bool show) {
  isShown = show;
  obj->active = show;
}

void UnitHudPanel::UpdateInfo(const BaseUnit& unit) {
  if (!obj) return;
  const UnitInfo& info = unit.serverInfo;
  const RageBars rage(info);
  obj[HP]->value = info.maxHp > 0 ? double(info.hp) / double(info.maxHp) : 0;
  obj[HP_THUMB]->active = info.hp > 0 && info.hp < info.maxHp;
  obj[RAGE1]->value = rage.first;
  obj[RAGE2]->value = rage.second;
  obj[FULL_RAGE]->active = rage.isFull;
}

void UnitHudPanel::UpdateBuffs(const BaseUnit& unit) {
  if (obj) ShowBuffs(obj[BUFFS], unit.GetBuffs());
}

void UnitHudPanel::ShowSkillName(std::string_view name) {
  if (!obj) return;
  obj[SKILL_NAME]->text = name;
  obj[SKILL_NAME]->PlayTweens(Object::ALL);
}

void UnitHudPanel::ShowTalk(std::string_view text, int sound) {
  if (!obj) return;
  obj[TALK_TEXT]->text = text;
  obj[TALK]->active = true;
  obj[TALK]->PlayTweens();
  SoundManager::Play2DSound(sound);
}

void UnitHudPanel::HideTalk() {
  if (obj) obj[TALK]->active = false;
}

bool UnitHudPanel::IsTalking() const { return obj && obj->active && obj[TALK]->active; }

void UnitHudPanel::UpdateNPCInfo(bool red) {
  if (obj) obj[NPC_RED]->active = red;
}
