#include "logic/warrior.h"

#include "data/constanttemplate.h"
#include "data/template/itemtemplate.h"
#include "data/template/runeopentemplate.h"
#include "data/template/warriorenhancedeifytemplate.h"
#include "data/template/warriorleveltemplate.h"
#include "data/template/warriormarkdeifytemplate.h"
#include "data/warriortables.h"
#include "logic/bagmgr.h"
#include "logic/datapool.h"
#include "logic/functionopen.h"
#include "logic/hero.h"
#include "logic/herorunebag.h"
#include "logic/secretarea.h"
#include "logic/teamequipbag.h"
#include "logic/treasuremgr.h"

int Warrior::GetTypeID() const { return Template::GetWarriorNewTypeId(data.entry); }
int Warrior::GetWarriorType() const { return Template::GetWarriorModeId(data.entry); }

const WarriorCardTemplate& Warrior::Card() const {
  static const WarriorCardTemplate unknown{};
  const WarriorCardTemplate* card = Template::GetWarriorCardTemplate(data.entry);
  return card ? *card : unknown;
}

int Warrior::GetQuality() const { return Card().quality; }
const std::string& Warrior::GetName() const { return Card().name; }

bool Warrior::IsInFirstTeam() const { return g_DataPool.IsMainTeam(data.entry); }

bool Warrior::IsOnFightTeam() const {
  return IsInFirstTeam() || g_DataPool.IsSecondTeam(data.entry) ||
         IsInTeam(g_DataPool.GetTeamByIndex(1, TeamWndType::Arena), data.entry);
}

bool Warrior::IsInSecretArea() const { return g_SecretArea.IsInSecretAreaTeam(data.entry); }

bool Warrior::CanRaise(int openLevel, std::int64_t gold, const Items& items) const {
  // A hero among the items is paid with spare ones of just that card.
  auto isOwned = [this](const Item& item) {
    auto* row = Find<ItemTemplate>(item.id);
    if (row && row->mainType == ItemMainTypes::Warrior)
      return item.count <= g_Hero.GetMercenaryCountByType(row->entry, data.entry);
    return g_bagMgr.Has(item);
  };
  return IsInFirstTeam() && IsFunctionOpened(openLevel) && gold <= g_Hero.gold && std::ranges::all_of(items, isOwned);
}

bool Warrior::CanWarriorUpLevel() const {
  constexpr int kLevels = 2;
  auto* next = Find<WarriorLevelTemplate>(1LL + data.level);
  if (!next || g_Hero.GetEnhanceLimit() - kLevels < data.level) return false;
  const bool isStep = next->transferlv > 0 && next->quality > 0;
  if (isStep && (GetQuality() < next->quality || g_Hero.changelv < next->transferlv)) return false;
  return CanRaise(0, next->gold, next->items);
}

bool Warrior::IsCanBreak() const {
  auto* next = FindBy<&WarriorBreakTemplate::card, &WarriorBreakTemplate::breaktimes>(GetTypeID(), 1LL + data.stars);
  return next && next->level <= data.level && CanRaise(ConstantTemplate.HeroBreakOpenLv, next->glod, next->item);
}

bool Warrior::IsCanDestiny() const {
  auto* next = FindBy<&WarriorDestinyTemplate::card, &WarriorDestinyTemplate::level>(GetTypeID(), 1LL + data.destiny);
  return next && next->wlevel <= data.level && CanRaise(ConstantTemplate.HeroDestinyOpenLv, next->gold, next->subitem);
}

bool Warrior::IsCanQuality() const {
  constexpr int kTopWithoutSSR = 5;
  auto* row = Template::GetWarriorQualityTemplate(data.entry);
  if (ConstantTemplate.IsNullWarriorsSSR && GetQuality() >= kTopWithoutSSR) return false;
  return row && row->nextcard != 0 && row->breakLv <= data.stars &&
         CanRaise(ConstantTemplate.HeroUpQualityOpenLv, row->gold, row->items);
}

bool Warrior::IsRuneToWear() const {
  if (!data.rune || !CanRaise(ConstantTemplate.HeroRuneOpenLv, 0, {})) return false;
  auto isEmpty = [this](const RuneOpenTemplate& place) {
    auto worn = data.rune->find(place.pos);
    return place.lv <= data.level && (worn == data.rune->end() || worn->second == 0);
  };
  std::set<int> types;
  for (auto [place, id] : *data.rune)
    if (const CHeroRune* rune = g_HeroRuneBag.GetRuneByID(id)) types.insert(rune->GetTemplate()->type);
  return std::ranges::any_of(Rows<RuneOpenTemplate>(), isEmpty) && g_HeroRuneBag.HasFreeRuneBesides(types);
}

bool Warrior::IsMechPrompt() const {
  if (!CanRaise(ConstantTemplate.WarriorMechOpenLv, 0, {})) return false;
  if (data.cimelia == 0) return g_Treasure.HasFreeMech();
  const CTreasure* own = g_Treasure.GetTreasureById(data.cimelia);
  return own && (g_Treasure.IsCanMechEnc(*own) || g_Treasure.IsCanMechFine(*own) || g_Treasure.IsMechCanChange(*own));
}

bool Warrior::IsWeaponPrompt() const {
  const WarriorDeifyTemplate* weapon = Template::GetWarriorDeifyTemplate(data.entry);
  if (!weapon) return false;
  auto canPay = [this](const Items& items) { return CanRaise(ConstantTemplate.WarriorWeaponOpenLv, 0, items); };
  if (data.deifyBaseAttr.empty()) return canPay(weapon->needitems);

  if (data.deifyMark) {
    std::map<int, int> marks = *data.deifyMark;
    int place = 0;
    for (auto* mark : FindAll<&WarriorMarkDeifyTemplate::warriorid>(GetTypeID()))
      if (marks[++place] <= 0 && mark->enhanceLv <= data.deifyEnhanceLevel && canPay(mark->needitems)) return true;
  }
  auto* next = FindBy<&WarriorEnhanceDeifyTemplate::warriorid, &WarriorEnhanceDeifyTemplate::level>(
      GetTypeID(), 1LL + data.deifyEnhanceLevel);
  return next && canPay(next->needitems);
}

bool Warrior::IsPrompt() const {
  return CanWarriorUpLevel() || IsCanBreak() || IsCanDestiny() || IsCanQuality() || IsRuneToWear() || IsMechPrompt() ||
         IsWeaponPrompt();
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
  for (const WarriorPtr& mate : g_Hero.GetTeamSortWarriors(1, true))
    all.TranslateAssistToBattle(mate->GetAllBaseProperty());
  return all += g_DataPool.GetSecondTeamBattleProperty();
}

double Warrior::GetBattleTemp() const {
  if (!tempBattleValue) tempBattleValue = GetBattle();
  return *tempBattleValue;
}

double Warrior::GetBattleWithHeroTemp() const { return GetBattleTemp() + g_TeamEquipBag.GetHeroBattleTemp(); }
