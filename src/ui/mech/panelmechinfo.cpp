#include "ui/mech/panelmechinfo.h"

#include "data/gamemessage.h"
#include "data/warriortables.h"
#include "logic/treasuremgr.h"
#include "logic/warrior.h"
#include "ui/itemcard.h"
#include "ui/lists.h"
#include "ui/mech/mechlook.h"
#include "ui/mech/panelmechlist.h"
#include "ui/mech/panelmechrefine.h"
#include "ui/mech/panelmechstrength.h"

namespace {

enum Control {
  Card,
  Name,
  Power,
  About,
  Strength,
  Refining,
  FateText,
  FateHeroes,
  NoFate,
  BtnChange,
  ChangeDot,
  StrengthDot,
  RefineDot
};
enum FateControl { HeroCard, FateMark };

/// "普攻增伤 +3.0%": for the heroes it is made for.
std::string FateGains(const TreasureTemplate& mech) {
  std::string text;
  for (auto [type, value] : mech.fate) text += Property::GetDesWithMark(type, value, " +");
  return text;
}

}  // namespace

void CPanelMechInfo::ToOpen(Id mech, bool fromList) {
  entry = mech;
  isFromList = fromList;
  g_PanelMechList.m_wnd->active = !fromList;
  UIUtility::ShowPanel("MechInfoPanel");
}

void CPanelMechInfo::OnClose() { g_PanelMechList.m_wnd->active = true; }

void CPanelMechInfo::Draw() {
  const CTreasure* mech = g_Treasure.GetTreasureById(entry);
  const TreasureTemplate* row = mech ? mech->GetTemplate() : nullptr;
  if (!row) return;
  m_wnd[BtnChange]->active = !isFromList;
  m_wnd[StrengthDot]->active = g_Treasure.IsCanMechEnc(*mech);
  m_wnd[RefineDot]->active = g_Treasure.IsCanMechFine(*mech);
  m_wnd[ChangeDot]->active = g_Treasure.IsMechCanChange(*mech);

  ItemCard::SetTreasure(m_wnd[Card], *mech);
  m_wnd[Card][ItemCard::Name]->text = "";
  m_wnd[Name]->text = mech->GetColorName();
  m_wnd[Power]->text = GameMessage("rankFightPower", mech->GetBattle());
  m_wnd[About]->text = row->desc;
  m_wnd[Strength]->text = GameMessage("MechEncLvLabels", mech->enhanceLv, mech->GetMaxEncLv()) + "\n" +
                          MechLook::Gains(mech->GetStrengthRow(mech->enhanceLv));
  m_wnd[Refining]->text = GameMessage("MechFineLvLabels", mech->refineLv, mech->GetMaxFineLv()) + "\n" +
                          MechLook::Raises(mech->GetRefineRow(mech->refineLv));

  const bool hasFate = !row->fate.empty() && !row->fateher1.empty();
  m_wnd[NoFate]->active = !hasFate;
  m_wnd[FateText]->text = hasFate ? GameMessage("MechWithHeroAddLabel", FateGains(*row)) : "";
  std::vector<Warrior> heroes;
  for (int card : row->fateher1)
    if (hasFate && Template::GetWarriorCardTemplate(card)) heroes.emplace_back(WarriorInfo{.entry = card});
  const int wearer = Template::GetWarriorModeId(mech->inWarrior);
  Fill(m_wnd[FateHeroes], heroes, [wearer](Ref cell, const Warrior& hero) {
    ItemCard::SetHero(cell[HeroCard], hero);
    cell[HeroCard][ItemCard::Level]->text = "";
    cell[FateMark]->active = hero.GetWarriorType() == wearer;
  });
}

void CPanelMechInfo::OnClickEnc() { Raise(g_MechStrengthPanel); }
void CPanelMechInfo::OnClickEnd() { Raise(g_MechRefinePanel); }

void CPanelMechInfo::Raise(MechWindow& window) {
  if (!m_wnd) return;
  UIUtility::HidePanel("MechListPanel");
  window.ToOpen(entry);
  UIUtility::HidePanel("MechInfoPanel");
}

void CPanelMechInfo::OnClickChange() {
  if (!m_wnd || isFromList) return;
  g_PanelMechList.ToOpen();
  UIUtility::HidePanel("MechInfoPanel");
}
