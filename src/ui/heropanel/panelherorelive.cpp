#include "ui/heropanel/panelherorelive.h"

#include "data/constanttemplate.h"
#include "data/datadef.h"
#include "data/gamemessage.h"
#include "data/itemtables.h"
#include "data/template/warriorresolvetemplate.h"
#include "data/uihelper.h"
#include "logic/datapool.h"
#include "logic/functionopen.h"
#include "logic/hero.h"
#include "logic/treasuremgr.h"
#include "logic/trials.h"
#include "logic/warriorbag.h"
#include "ui/cost.h"
#include "ui/heropanel/panelherorelivelist.h"
#include "ui/heropanel/panelherorelivereturn.h"
#include "ui/lists.h"
#include "ui/main/destinations.h"
#include "ui/models.h"
#include "ui/tabs.h"

namespace {

enum Control {
  FirstTab, Chips = 3, FirstPlace, Hero = FirstPlace + CHeroRelivePanel::kPlaces, HeroPrice, Mech, BtnCancel,
  MechInfo, MechPicture, MechIcon, MechBorder, MechStrength, MechRefine, MechPrice
};
enum PlaceControl { Box, Name };

constexpr int kPreciousFrom = 4;  // the quality that is never given up unasked

int LevelOf(int tab) {
  return tab == CHeroRelivePanel::Rebirth ? ConstantTemplate.RebirthOpenLv
         : tab == CHeroRelivePanel::Mechs ? ConstantTemplate.WarriorMechOpenLv
                                          : 0;
}

/// Those who train in a trial are listed, but can't be chosen.
bool CanRelive(const Warrior& hero) {
  return hero.GetLevel() > 1 && !hero.IsInFirstTeam() && !g_DataPool.IsSecondTeam(hero.GetID()) &&
         !hero.IsInLordFightTeam() && !hero.IsInSecretArea();
}

/// The weakest first.
Warriors HeroesFor(bool (*isFit)(const Warrior&)) {
  Warriors heroes;
  for (const WarriorPtr& hero : g_Hero.GetAllWarrior())
    if (isFit(*hero)) heroes.push_back(hero);
  std::ranges::stable_sort(heroes, {}, [](const WarriorPtr& hero) {
    return std::tuple(hero->GetQuality(), hero->GetTypeID(), hero->GetBattleTemp());
  });
  return heroes;
}
Warriors ReliveWarriors() { return HeroesFor(CanRelive); }
Warriors DescomendWarriors() { return HeroesFor(MayBeGivenUp); }

bool IsFit(Id id, bool (*isFit)(const Warrior&)) {
  const WarriorPtr hero = g_Hero.GetWarrior(id);
  return hero && isFit(*hero);
}

void Tell(std::string_view key) { MessageBoxPanel::ShowMessage(GameMessage(key)); }

void ShowHero(Ref place, Id id) {
  const WarriorPtr hero = g_Hero.GetWarrior(id);
  place[Name]->text = hero ? UIHelper::GetWarriorColor(hero->GetQuality()) + hero->GetName()
                           : GameMessage("ReliveAdd");
  if (hero) ShowModel(place[Box], *hero);
  else ClearModel(place[Box]);
}

}  // namespace

void CHeroRelivePanel::OnOpenRelive(int tab) {
  tag = tab;
  UIUtility::ShowPanel("HeroRelivePanel");
}

void CHeroRelivePanel::OnOpen(Ref) {
  curHeros = {};
  curWarrior = curMech = 0;
  g_HeroReliveReturnPanel.Forget();
  for (int tab : {Rebirth, Mechs}) LockTab(m_wnd[FirstTab + tab - 1], LevelOf(tab));
  Show(m_wnd[HeroPrice], Cost().Diamonds(ConstantTemplate.PrefectReliveNeed), CostColors::RedText);
  Show(m_wnd[MechPrice], Cost().Diamonds(ConstantTemplate.PrefectReliveNeedMech), CostColors::RedText);
  OnPlayerInfo();
  ShowTab();
}

void CHeroRelivePanel::ShowTab() {
  // Another account may not be as far.
  if (tag < Descomend || tag > Mechs || !IsFunctionOpened(LevelOf(tag))) tag = Descomend;
  m_wnd[FirstTab + tag - 1]->Switch(true);
}

void CHeroRelivePanel::SetTag(int tab) {
  if (!m_wnd || tab < Descomend || tab > Mechs || !IsFunctionOpened(LevelOf(tab), true)) return;
  tag = tab;
  ShowTab();
}

void CHeroRelivePanel::OnPlayerInfo() {
  m_wnd[Chips]->text = std::to_string(g_Hero.GetCurrency(ShopMoneyType::JingPian));
}

/// Who has been chosen may be trained, sent away or gone by now.
void CHeroRelivePanel::OnHeroes() {
  Heros left = curHeros;
  for (Id& hero : left)
    if (!IsFit(hero, MayBeGivenUp)) hero = 0;
  SetHeros(left);
  if (curWarrior && (!IsFit(curWarrior, CanRelive) || g_Trials.IsTrialWarrior(curWarrior))) Fresh();
  if (const CTreasure* mech = g_Treasure.GetTreasureById(curMech); curMech && (!mech || mech->inWarrior))
    OnChooseMechReturn();
}

void CHeroRelivePanel::SetHeros(const Heros& heros) {
  if (!m_wnd) return;
  for (int i = 0; i < kPlaces; ++i)
    if (std::exchange(curHeros[i], heros[i]) != heros[i]) ShowHero(m_wnd[FirstPlace + i], heros[i]);
}

void CHeroRelivePanel::OnClickPlace(int place) {
  if (place < 1 || place > kPlaces) return;
  curHeros[place - 1] ? ReduceChose(place) : AddChose();
}

void CHeroRelivePanel::ReduceChose(int place) {
  if (place < 1 || place > kPlaces) return;
  Heros heros = curHeros;
  heros[place - 1] = 0;
  SetHeros(heros);
}

void CHeroRelivePanel::AddChose() {
  if (DescomendWarriors().empty()) return Tell("NormalDescomendLessWarriors");
  std::vector<Id> chosen(curHeros.begin(), curHeros.end());
  std::erase(chosen, 0);
  g_HeroReliveListPanel.OnOpenDescomend(DescomendWarriors, chosen, [this](const std::vector<Id>& chosen) {
    Heros heros{};
    std::ranges::copy(chosen, heros.begin());
    SetHeros(heros);
  });
}

void CHeroRelivePanel::OnClickAutoAdd() {
  Heros heros{};
  int place = 0;
  for (const WarriorPtr& hero : DescomendWarriors())
    if (hero->GetQuality() < kPreciousFrom && place < kPlaces) heros[place++] = hero->GetID();
  if (place == 0) return Tell("ReliveLess3");
  SetHeros(heros);
}

void CHeroRelivePanel::OnClickDecompose() {
  std::vector<Id> chosen;
  std::map<Id, std::int64_t> returned;
  bool isPrecious = false;
  for (Id id : curHeros) {
    const WarriorPtr hero = g_Hero.GetWarrior(id);
    if (!hero) continue;
    chosen.push_back(id);
    isPrecious |= hero->GetQuality() >= kPreciousFrom;
    if (auto* row = FindBy<&WarriorResolveTemplate::quality>(hero->GetQuality()))
      for (const Item& item : row->recycleitems) returned[item.id] += item.count;
  }
  if (chosen.empty()) return Tell("NormalDescomendLessWarriors");
  g_HeroReliveReturnPanel.OpenDescomend(CHeroReliveReturnPanel::Descomend, chosen, ToItems(returned),
                                        isPrecious);
}

void CHeroRelivePanel::OnClickSpecialShop() { GoTo("SpecialShop"); }

void CHeroRelivePanel::OnClickChoose() {
  if (ReliveWarriors().empty()) return Tell("ReliveLess2");
  g_HeroReliveListPanel.OnOpenRelive(ReliveWarriors, [this](Id hero) { Fresh(hero); });
}

void CHeroRelivePanel::Fresh(Id hero) {
  if (!m_wnd || std::exchange(curWarrior, hero) == hero) return;
  ShowHero(m_wnd[Hero], hero);
  m_wnd[BtnCancel]->active = hero != 0;
}

void CHeroRelivePanel::Relive(CMsgWarrior::ReliveType type) {
  if (!curWarrior) return Tell("ReliveLess");
  if (type == CMsgWarrior::Perfect && !Cost().Diamonds(ConstantTemplate.PrefectReliveNeed).Pay()) return;
  g_HeroReliveReturnPanel.ToOpen(CHeroReliveReturnPanel::Kind(type), curWarrior);
}

void CHeroRelivePanel::OnClickMechAdd() {
  g_HeroReliveListPanel.OnOpenTreasureRelivel([this](Id mech) { OnChooseMechReturn(mech); });
}

void CHeroRelivePanel::OnChooseMechReturn(Id id) {
  if (!m_wnd) return;
  const CTreasure* mech = g_Treasure.GetTreasureById(id);
  const TreasureTemplate* row = mech ? mech->GetTemplate() : nullptr;
  curMech = row ? id : 0;
  m_wnd[Mech][Name]->text = row ? UIHelper::GetQualityColorEx(row->quality) + row->name
                                : GameMessage("ReliveAdd");
  m_wnd[Mech][Box]->active = !row || row->model;
  m_wnd[MechInfo]->active = row != nullptr;
  if (row && row->model) ShowModel(m_wnd[Mech][Box], *row);
  else ClearModel(m_wnd[Mech][Box]);
  if (!row) return;
  m_wnd[MechPicture]->active = !row->model;
  m_wnd[MechIcon]->texture = row->icon;
  m_wnd[MechBorder]->sprite = UIHelper::GetQualitySpriteName(row->quality);
  m_wnd[MechStrength]->text = "+" + std::to_string(mech->enhanceLv);
  m_wnd[MechRefine]->text = std::to_string(mech->refineLv);
}

void CHeroRelivePanel::ReliveMech(CMsgWarrior::ReliveType type) {
  const CTreasure* mech = g_Treasure.GetTreasureById(curMech);
  if (!mech) return Tell("MechReliveLess");
  if (type == CMsgWarrior::Perfect && !Cost().Diamonds(ConstantTemplate.PrefectReliveNeedMech).Pay()) return;
  g_HeroReliveReturnPanel.OpenDescomend(type == CMsgWarrior::Perfect ? CHeroReliveReturnPanel::PerfectMech
                                                                     : CHeroReliveReturnPanel::NormalMech,
                                        {curMech}, ToItems(mech->GetReturned(type == CMsgWarrior::Perfect)));
}
