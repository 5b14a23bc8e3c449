#include "ui/mech/panelbagmechtips.h"

#include "data/gamemessage.h"
#include "logic/treasuremgr.h"
#include "ui/itemcard.h"
#include "ui/mech/mechlook.h"
#include "ui/mech/panelmechrefine.h"
#include "ui/mech/panelmechstrength.h"

namespace {

enum Control { Card, Name, Power, Strength, Refining, About, BtnStrength, BtnRefine };

}  // namespace

void CBagMechTipsPanel::OpenPanel(Id mech) {
  if (!mech) return;
  entry = mech;
  UIUtility::ShowPanel("BagMechTipsPanel");
}

void CBagMechTipsPanel::Draw() {
  const CTreasure* mech = g_Treasure.GetTreasureById(entry);
  const TreasureTemplate* row = mech ? mech->GetTemplate() : nullptr;
  if (!row) return;
  const bool isWearable = !mech->IsExpMech();
  ItemCard::SetTreasure(m_wnd[Card], *mech);
  m_wnd[Card][ItemCard::Name]->text = "";
  m_wnd[Name]->text = mech->GetColorName();
  m_wnd[Power]->text = GameMessage("rankFightPower", mech->GetBattle());
  m_wnd[Strength]->text = GameMessage("MechRelievlLvLabelsStrength", mech->enhanceLv) + "\n" +
                          MechLook::Gains(mech->GetStrengthRow(mech->enhanceLv));
  m_wnd[Refining]->text = GameMessage("MechRelievlLvLabelsFine", mech->refineLv) + "\n" +
                          MechLook::Raises(mech->GetRefineRow(mech->refineLv));
  m_wnd[About]->text = isWearable ? "" : row->desc;
  m_wnd[BtnStrength]->active = m_wnd[BtnRefine]->active = isWearable;
}

void CBagMechTipsPanel::OnClickBtnStrength() {
  if (!m_wnd) return;
  g_MechStrengthPanel.ToOpen(entry);
  UIUtility::HidePanel("BagMechTipsPanel");
}

void CBagMechTipsPanel::OnClickBtnRefine() {
  if (!m_wnd) return;
  g_MechRefinePanel.ToOpen(entry);
  UIUtility::HidePanel("BagMechTipsPanel");
}
