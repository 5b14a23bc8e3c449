#include "ui/heropanel/panelherosummon.h"

#include "data/itemtables.h"
#include "data/template/warriorcompoundtemplate.h"
#include "data/uihelper.h"
#include "logic/bagmgr.h"
#include "logic/warrior.h"
#include "logic/warriorbag.h"
#include "network/msgwarrior.h"
#include "ui/gacha/panelgachaten.h"
#include "ui/main/destinations.h"

namespace {

enum Control { Soul, Hero, SoulCount, Count, Price };
enum CardControl { Icon, Border };

constexpr const char* kWindow = "HeroSummonPanel";

/// Among all heroes the player sees whom he has the souls for.
const Destination kSouls("Link61", {}, "HeroClassifyPanel");

}  // namespace

void CHeroSummonPanel::OpenByEntry(int card) {
  auto* recipe = FindBy<&WarriorCompoundTemplate::card>(card);
  if (!recipe || recipe->subitems.empty() || recipe->subitems[0].count <= 0) return;
  wrrEntry = card;
  soul = recipe->subitems[0];
  singleCost = recipe->gold;
  UIUtility::ShowPanel(kWindow);
}

Cost CHeroSummonPanel::SoulCost() const {
  return Cost().Items({{soul.id, soul.count * count}}).Else("callWarriorLessItem");
}

Cost CHeroSummonPanel::GoldCost() const {
  return Cost().Gold(singleCost * count).Else("callWarriorLessGold");
}

void CHeroSummonPanel::Draw() {
  if (!wrrEntry) return;
  const Warrior hero({.entry = wrrEntry});
  auto* item = Template::GetItemTemplate(wrrEntry);
  for (int card : {Soul, Hero}) m_wnd[card][Icon]->texture = hero.HalfIcon();
  m_wnd[Soul][Border]->sprite = UIHelper::GetSoulQualitySpriteName(item ? item->quality : 0);
  m_wnd[Hero][Border]->sprite = UIHelper::GetQualityBorderSpriteName(hero.GetQuality());
  const int places = g_WarriorBag.GetBagMaxSize() - g_WarriorBag.GetSize();
  Allow(std::max<std::int64_t>(g_bagMgr.GetItemCount(soul.id) / soul.count, 1), std::max(places, 1));
  Choose(std::max(count, 1));
}

void CHeroSummonPanel::ShowCount() {
  m_wnd[Count]->text = std::to_string(count);
  Show(m_wnd[SoulCount], SoulCost());
  Show(m_wnd[Price], GoldCost());
}

void CHeroSummonPanel::OnClickReduce() {
  if (count > 1) OnClickDec();
}

void CHeroSummonPanel::OnClickConfirm() {
  ONCE();
  if (!m_wnd || !wrrEntry) return;
  auto hasRoom = [this] { return !g_WarriorBag.IsWarriorFull(count); };
  if (!SoulCost().Pay() || !GoldCost().Pay() || !Cost().Rule(hasRoom, "callWarriorLessBag").Pay()) return;
  g_MsgWarrior.CreateWarriorCompound(wrrEntry, count).Then([this, heroes = Item{wrrEntry, count, 0}] {
    g_GachaTenPanel.Show({heroes});
    if (m_wnd && heroes.id == wrrEntry)  // it may show another one by now
      ScriptHelp::StartCoroutine(m_wnd, {0.2, [] { UIUtility::HidePanel(kWindow); }});
  });
}
