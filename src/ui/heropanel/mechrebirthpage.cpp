// The third page of the rebirth window: a mech that nobody wears is reborn.
#include "data/constanttemplate.h"
#include "data/gamemessage.h"
#include "data/itemtables.h"
#include "data/uihelper.h"
#include "logic/treasuremgr.h"
#include "network/msgmech.h"
#include "ui/cost.h"
#include "ui/heropanel/panelherorelivelist.h"
#include "ui/heropanel/panelherorelivereturn.h"
#include "ui/heropanel/relive.h"
#include "ui/models.h"
#include "ui/page.h"

namespace {

enum Control { Mech, Info, Picture, Icon, Border, Strength, Refine, Price };

Cost PerfectCost() { return Cost().Diamonds(ConstantTemplate.PrefectReliveNeedMech); }

}  // namespace

class CMechRebirthPage : public Page {
 public:
  int OpenLevel() const override { return ConstantTemplate.WarriorMechOpenLv; }
  void OnOpen(Ref) override;
  void Draw() override;

  void OnClickMechAdd();
  void OnClickMechRedece() { Choose(0); }
  void OnClickMechNormal() { Preview(false); }
  void OnClickMechPrefect() { Preview(true); }
  CALLS(CMechRebirthPage, OnClickMechAdd, OnClickMechRedece, OnClickMechNormal, OnClickMechPrefect)

 private:
  void Choose(Id mech);
  void Preview(bool isPerfect);
  void Confirm(Id mech, bool isPerfect);

  Id chosen = 0;
  Wait asking;
};

CMechRebirthPage g_MechRebirthPage;

void CMechRebirthPage::OnOpen(Ref) {
  chosen = 0;
  Show(m_wnd[Price], PerfectCost(), CostColors::RedText);
}

void CMechRebirthPage::Draw() {
  const CTreasure* mech = g_Treasure.GetTreasureById(chosen);
  const TreasureTemplate* row = mech && !mech->inWarrior ? mech->GetTemplate() : nullptr;
  if (!row) chosen = 0;
  m_wnd[Info]->active = row != nullptr;
  m_wnd[Picture]->active = row && !row->model;
  if (!row) return Relive::SetEmpty(m_wnd[Mech]);
  m_wnd[Mech][Relive::Name]->text = UIHelper::GetQualityColorEx(row->quality) + row->name;
  if (row->model) ShowModel(m_wnd[Mech][Relive::Box], *row);
  else ClearModel(m_wnd[Mech][Relive::Box]);
  m_wnd[Icon]->texture = row->icon;
  m_wnd[Border]->sprite = UIHelper::GetQualitySpriteName(row->quality);
  m_wnd[Strength]->text = "+" + std::to_string(mech->enhanceLv);
  m_wnd[Refine]->text = std::to_string(mech->refineLv);
}

void CMechRebirthPage::OnClickMechAdd() {
  g_HeroReliveListPanel.OnOpenTreasureRelivel([this](Id mech) { Choose(mech); });
}

void CMechRebirthPage::Choose(Id mech) {
  chosen = mech;
  DrawWindows();
}

void CMechRebirthPage::Preview(bool isPerfect) {
  if (asking) return;
  const CTreasure* mech = g_Treasure.GetTreasureById(chosen);
  if (!mech) return Tell("MechReliveLess");
  if (isPerfect && !PerfectCost().Pay()) return;
  g_HeroReliveReturnPanel.Open({.kind = CHeroReliveReturnPanel::Kind(isPerfect),
                                .items = ToItems(mech->GetReturned(isPerfect)),
                                .diamonds = ConstantTemplate.PrefectReliveNeedMech,
                                .confirm = [this, isPerfect, id = chosen] { Confirm(id, isPerfect); }});
}

void CMechRebirthPage::Confirm(Id mech, bool isPerfect) {
  ONCE(asking);
  g_MsgMech.RequestMechRelive(mech, isPerfect);
}
