#include "logic/warrior.h"

#include "data/warriortables.h"
#include "logic/datapool.h"
#include "logic/hero.h"
#include "logic/teamequipbag.h"

int Warrior::GetTypeID() const { return Template::GetWarriorNewTypeId(data.entry); }
int Warrior::GetWarriorType() const { return Template::GetWarriorModeId(data.entry); }

const WarriorCardTemplate& Warrior::Card() const {
  static const WarriorCardTemplate unknown{};
  const WarriorCardTemplate* card = Template::GetWarriorCardTemplate(data.entry);
  return card ? *card : unknown;
}

bool Warrior::IsInFirstTeam() const { return g_DataPool.IsMainTeam(data.entry); }

bool Warrior::IsOnFightTeam() const {
  return IsInFirstTeam() || g_DataPool.IsSecondTeam(data.entry) ||
         IsInTeam(g_DataPool.GetTeamByIndex(1, TeamWndType::Arena), data.entry);
}

Property Warrior::GetAllBaseProperty() const {
  const int card = GetTypeID();
  Property all(Card().attr);
  all += Property(Template::GetHeroUpLevelTemplate(card, data.level));
  for (auto* row : FindAll<&WarriorBreakTemplate::card>(card)) {
    if (row->breaktimes == data.stars) all += Property(row->attr);
    if (row->breaktimes <= data.stars) all += Property(row->skill);
  }
  for (auto* row : FindAll<&WarriorDestinyTemplate::card>(card)) {
    if (row->level == data.destiny) all += Property(row->attr);
    if (row->level <= data.destiny) all += Property(row->lock);
  }
  return all;
}

Property Warrior::GetMercenaryProperty() const {
  const Property base = GetAllBaseProperty();
  Property all = base;
  all.TranslatePercnetToBattle(base);
  if (!IsInFirstTeam()) return all;
  for (const WarriorPtr& mate : g_Hero.GetTeamSortWarriors(1, true)) all.TranslateAssistToBattle(mate->GetAllBaseProperty());
  return all += g_DataPool.GetSecondTeamBattleProperty();
}

double Warrior::GetBattleTemp() const {
  if (!tempBattleValue) tempBattleValue = GetBattle();
  return *tempBattleValue;
}

double Warrior::GetBattleWithHeroTemp() const { return GetBattleTemp() + g_TeamEquipBag.GetHeroBattleTemp(); }
