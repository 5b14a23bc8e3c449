#include "ui/rune/panelrunestrength.h"

#include "data/gamemessage.h"
#include "data/itemtables.h"
#include "data/uihelper.h"
#include "logic/herorunebag.h"
#include "logic/item/item.h"
#include "network/msgherorune.h"
#include "ui/cost.h"
#include "ui/heroup/panelheroup.h"
#include "ui/lists.h"
#include "ui/tips/paneltips.h"

namespace {

enum Control { Attributes, Raise, Highest, NowCard, NextCard, Materials, Gold = 7, HighestCard, Conditions };
enum CardControl { Icon, Name = 2, Attribute };
enum MaterialControl { MaterialIcon, MaterialCount, MaterialAdd, MaterialBorder };

const RuneEnhanceTemplate* NextLevel(const CHeroRune& rune) {
  return rune.GetEnhanceRow(1LL + rune.enhanceLv);
}

Cost StrengthCost(const RuneEnhanceTemplate& level) {
  Cost cost;
  for (const Item& item : level.item) cost.Items({item}).Else("HeroRune_StrenMateLess");
  return cost.Gold(level.gold).Else("HeroRune_StrenGoldLess");
}

/// The rune as it is at a level.
void ShowCard(Ref card, const CHeroRune& rune, std::int64_t level) {
  const RuneTemplate& row = *rune.GetTemplate();
  auto* enhanced = rune.GetEnhanceRow(level);
  auto [type, value] = rune.baseAttr;
  if (enhanced && !enhanced->attr.empty()) value += enhanced->attr[0].second;
  card[Icon]->texture = row.icon;
  card[Name]->text = rune.GetColorName();
  if (level > 0)
    card[Name]->text += GameMessage("HeroRune_StrenLv", UIHelper::GetQualityColorEx(row.quality), level);
  card[Attribute]->text = Property::GetPlusDes(type, value);
}

void ShowMaterial(Ref cell, const Item& need) {
  cell->name = Format("%02d", cell->dataIndex + 1);
  const ItemTemplate* item = Template::GetItemTemplate(need.id);
  cell[MaterialIcon]->texture = item ? item->icon : "";
  cell[MaterialBorder]->sprite = item ? CItem::GetItemQualitySpriteName(*item) : "";
  const Cost cost = Cost().Items({need});
  Show(cell[MaterialCount], cost);
  cell[MaterialAdd]->active = !cost.IsMet();
}

}  // namespace

bool CPanelRuneStrength::CanStrengthen(const CHeroRune& rune) {
  auto* next = NextLevel(rune);
  return next && StrengthCost(*next).IsMet();
}

void CPanelRuneStrength::OpenPanel(Id rune, Id hero) {
  runeId = rune;
  heroId = hero;
  UIUtility::ShowPanel("RuneStrngthenPanel");
}

const CHeroRune* CPanelRuneStrength::Rune() const {
  return m_wnd ? g_HeroRuneBag.GetRuneByID(runeId) : nullptr;
}

void CPanelRuneStrength::Draw() {
  const CHeroRune* rune = Rune();
  if (!rune) return;
  auto* next = NextLevel(*rune);
  m_wnd[Raise]->active = next != nullptr;
  m_wnd[Highest]->active = !next;
  if (next) {
    ShowCard(m_wnd[NowCard], *rune, rune->enhanceLv);
    ShowCard(m_wnd[NextCard], *rune, next->lv);
    Fill(m_wnd[Materials], next->item, ShowMaterial);
    Show(m_wnd[Gold], Cost().Gold(next->gold));
  } else {
    ShowCard(m_wnd[HighestCard], *rune, rune->enhanceLv);
  }
  const CHeroRune::Lines lines = rune->GetAttachedLines(rune->enhanceLv);
  m_wnd[Attributes]->text = lines.attributes;
  m_wnd[Conditions]->text = lines.conditions;
}

void CPanelRuneStrength::OnClickMaterial() {
  auto need = Tapped<Item>();
  if (need && CItem::GetItemCount(need->id) < need->count) ShowTips("Missing", need->id, need->count);
}

void CPanelRuneStrength::OnClickStrength() {
  ONCE();
  const CHeroRune* rune = Rune();
  auto* next = rune ? NextLevel(*rune) : nullptr;
  if (!next || !StrengthCost(*next).Pay()) return;
  g_PanelHeroUp.TellPower(g_MsgHeroRune.CreateEnhanceUp(heroId, runeId))
      .Then(m_wnd,
            [name = rune->GetColorName(), level = next->lv] { Tell("HeroRune_StrenSuccess", name, level); });
}
