#include "data/warriortables.h"

#include "data/constanttemplate.h"
#include "data/template/warriorcompoundtemplate.h"
#include "data/template/warriorlevelbasetemplate.h"
#include "data/template/warriorleveltemplate.h"

namespace {

int FirstDigits(Id id, Id most) {
  while (id > most) id /= 10;
  return static_cast<int>(std::max<Id>(id, 0));
}

/// The rows of a card are its levels from 1 on.
template <class Row>
const Row* NextWith(PropertyPairs Row::*talent, const std::vector<const Row*>& levels, int from) {
  if (from < 1) return nullptr;
  for (std::size_t i = from - 1; i < levels.size(); ++i)
    if (!(levels[i]->*talent).empty()) return levels[i];
  return nullptr;
}

}  // namespace

namespace Template {

int GetWarriorNewTypeId(Id hero) { return FirstDigits(hero, 99999); }
int GetWarriorModeId(Id hero) { return FirstDigits(hero, 9999); }

const WarriorCardTemplate* GetWarriorCardTemplate(Id hero) {
  return Find<WarriorCardTemplate>(GetWarriorNewTypeId(hero));
}

const WarriorQualityTemplate* GetWarriorQualityTemplate(Id hero) {
  return FindBy<&WarriorQualityTemplate::card>(GetWarriorNewTypeId(hero));
}

const WarriorQualityTemplate* GetNextQuality(Id hero) {
  constexpr int kTopWithoutSSR = 5;
  auto* row = GetWarriorQualityTemplate(hero);
  auto* card = GetWarriorCardTemplate(hero);
  if (ConstantTemplate.IsNullWarriorsSSR && card && card->quality >= kTopWithoutSSR) return nullptr;
  return row && row->nextcard != 0 ? row : nullptr;
}

Id GetNextId(Id hero) {
  constexpr Id kIdsOfCard = 10'000;
  auto* row = GetNextQuality(hero);
  return row ? row->nextcard * kIdsOfCard + hero % kIdsOfCard : 0;
}

const WarriorDeifyTemplate* GetWarriorDeifyTemplate(Id hero) {
  return FindBy<&WarriorDeifyTemplate::warriorid>(GetWarriorNewTypeId(hero));
}

std::vector<const WarriorCardTemplate*> GetWarriorCardTemplateByQualityAndClassfy(int quality, int classify) {
  auto cards = FindAll<&WarriorCardTemplate::quality, &WarriorCardTemplate::classify>(quality, classify);
  std::erase_if(cards, [](const WarriorCardTemplate* card) {
    auto* summoning = FindBy<&WarriorCompoundTemplate::card>(card->entry);
    return !summoning || summoning->show != 1;
  });
  return cards;
}

std::vector<const config_relief_fate*> GetGroupFateTemplate(int group) {
  auto levels = FindAll<&config_relief_fate::group>(group);
  std::ranges::stable_sort(levels, {}, &config_relief_fate::warrid);
  return levels;
}

int GetQualitySubLevel(int quality) {
  constexpr int levels[] = {0, 0, 0, 1, 2, 3, 0, 1, 2, 3, 0, 1, 2, 3, 4, 5, 0, 1, 2, 3, 4, 5};
  return quality >= 0 && quality < static_cast<int>(std::size(levels)) ? levels[quality] : 0;
}

const WarriorBreakTemplate* GetHeroBreak(int card, std::int64_t breaks) {
  return FindBy<&WarriorBreakTemplate::card, &WarriorBreakTemplate::breaktimes>(card, breaks);
}

const WarriorDestinyTemplate* GetHeroDestiny(int card, std::int64_t level) {
  return FindBy<&WarriorDestinyTemplate::card, &WarriorDestinyTemplate::level>(card, level);
}

const WarriorBreakTemplate* GetHeroBreakNextTalen(int card, int fromBreak) {
  return NextWith(&WarriorBreakTemplate::skill, FindAll<&WarriorBreakTemplate::card>(card), fromBreak);
}

const WarriorDestinyTemplate* GetHeroDestinyNextTalen(int card, int fromLevel) {
  return NextWith(&WarriorDestinyTemplate::lock, FindAll<&WarriorDestinyTemplate::card>(card), fromLevel);
}

PropertyPairs GetHeroUpLevelTemplate(int card, int level) {
  auto* factors = FindBy<&WarriorLevelBaseTemplate::warriorid>(card);
  auto* row = Find<WarriorLevelTemplate>(level);
  if (!factors || !row) return {};
  PropertyPairs attributes = row->baseattr;
  attributes.resize(std::min(attributes.size(), factors->base.size()));
  for (std::size_t i = 0; i < attributes.size(); ++i) attributes[i].second *= factors->base[i];
  return attributes;
}

Id GetWeaponAvatar(int look) {
  auto* weapon = Find<GodWeaponTemplate>(look / 10);
  if (!weapon) return 0;
  auto variant = weapon->avatar.find(look % 10);
  if (variant == weapon->avatar.end()) variant = weapon->avatar.find(0);
  return variant == weapon->avatar.end() || variant->second.empty() ? 0 : variant->second.front();
}

std::string GetWeaponEffect(int look, int effect) {
  auto* weapon = Find<GodWeaponTemplate>(look / 10);
  return weapon && effect >= 1 && effect <= static_cast<int>(weapon->effect.size())
             ? weapon->effect[effect - 1]
             : "";
}

const WarriorEnhanceDeifyTemplate* GetNewWarriorEnhanceDeifyTemplate(Id hero, std::int64_t level) {
  using Level = WarriorEnhanceDeifyTemplate;
  return FindBy<&Level::warriorid, &Level::level>(GetWarriorNewTypeId(hero), level);
}

std::string GetGodWeaponEffect(Id hero, int level) {
  auto* weapon = GetWarriorDeifyTemplate(hero);
  auto* row = GetNewWarriorEnhanceDeifyTemplate(hero, level);
  if (!weapon || (level > 0 && !row)) return "";
  return GetWeaponEffect(weapon->weaponAvatar, level > 0 ? row->effectType : 1);
}

}  // namespace Template
