// The tables of heroes and their strength where reading them takes more than a look-up.
#pragma once

#include "data/template/config_relief_fate.h"
#include "data/template/fightpowertemplate.h"
#include "data/template/godweapontemplate.h"
#include "data/template/warriorbreaktemplate.h"
#include "data/template/warriorcardtemplate.h"
#include "data/template/warriordeifytemplate.h"
#include "data/template/warriordestinytemplate.h"
#include "data/template/warriorenhancedeifytemplate.h"
#include "data/template/warriorqualitytemplate.h"

namespace Template {

/// The card of a hero: the first five digits of the hero's id. Shorter ids stay as they are.
int GetWarriorNewTypeId(Id hero);
/// The character, whatever the card's quality: the first four digits.
int GetWarriorModeId(Id hero);

// These take a hero's id as well as a card's.
const WarriorCardTemplate* GetWarriorCardTemplate(Id hero);
const WarriorQualityTemplate* GetWarriorQualityTemplate(Id hero);
const WarriorDeifyTemplate* GetWarriorDeifyTemplate(Id hero);
/// What he needs to become the next card of his character; nullptr when this game has none.
const WarriorQualityTemplate* GetNextQuality(Id hero);
/// Under which id he goes on as that card, where he keeps his place; 0 when there is none.
Id GetNextId(Id hero);

/// The cards of a quality and faction that the collection lists.
std::vector<const WarriorCardTemplate*> GetWarriorCardTemplateByQualityAndClassfy(int quality, int classify);

/// The levels of a bond, lowest card first.
std::vector<const config_relief_fate*> GetGroupFateTemplate(int group);

/// The "+3" of a quality in the server's finer scale; 0 for none.
int GetQualitySubLevel(int quality);

/// A card's break or destiny level; nullptr for 0 and above the highest one. The next one is `1LL + stars`.
const WarriorBreakTemplate* GetHeroBreak(int card, std::int64_t breaks);
const WarriorDestinyTemplate* GetHeroDestiny(int card, std::int64_t level);

/// The first break level from `fromBreak` on that brings a talent; nullptr when there is none or the card
/// does not have that break level.
const WarriorBreakTemplate* GetHeroBreakNextTalen(int card, int fromBreak);
/// The same for destiny levels.
const WarriorDestinyTemplate* GetHeroDestinyNextTalen(int card, int fromLevel);

/// What a card gets from its level; empty for an unknown card or level.
PropertyPairs GetHeroUpLevelTemplate(int card, int level);

/// The model of a weapon's look, 0 when there is none. A variant that the look lacks is its variant 0.
Id GetWeaponAvatar(int look);
/// The path of a look's effect, counted from 1; "" for none.
std::string GetWeaponEffect(int look, int effect);

/// A level of a hero's god weapon; nullptr for 0 and above the highest one.
const WarriorEnhanceDeifyTemplate* GetNewWarriorEnhanceDeifyTemplate(Id hero, std::int64_t level);
/// The path of the effect that his god weapon has at a level; "" for none.
std::string GetGodWeaponEffect(Id hero, int level);

/// What a fight-power level adds. Levels above the last row have its bonus; level 0 has none.
inline const FightPowerTemplate* GetFightPowerCfg(int level) {
  return RowAt<FightPowerTemplate>(std::min<int>(level, Rows<FightPowerTemplate>().size()));
}

}  // namespace Template
