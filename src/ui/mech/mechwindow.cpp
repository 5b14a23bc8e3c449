#include "ui/mech/mechwindow.h"

#include "data/constanttemplate.h"
#include "logic/teams.h"
#include "logic/treasuremgr.h"
#include "ui/itemcard.h"
#include "ui/levelup/panelfightinc.h"
#include "ui/main/panelmain.h"
#include "ui/models.h"

namespace {

/// The heroes among whom the arrows go on.
HeroType::Type GroupOf(Id hero) {
  if (g_Teams.IsMainTeam(hero)) return HeroType::MainHero;
  return g_Teams.IsSecondTeam(hero) ? HeroType::Reinforcements : HeroType::Storehouse;
}

}  // namespace

void MechWindow::ToOpen(Id mech) {
  if (!g_Treasure.GetTreasureById(mech)) return;
  entry = mech;
  UIUtility::ShowPanel(name);
}

const CTreasure* MechWindow::Mech() const { return m_wnd ? g_Treasure.GetTreasureById(entry) : nullptr; }

void MechWindow::Draw() {
  const CTreasure* mech = raising || isPlaying ? nullptr : Mech();
  const TreasureTemplate* row = mech ? mech->GetTemplate() : nullptr;
  if (!row) return;
  m_wnd[Card]->active = row->model == 0;
  if (row->model != 0) {
    ShowModel(m_wnd[Box], *row);
  } else {
    ClearModel(m_wnd[Box]);
    ItemCard::SetTreasure(m_wnd[Card], *mech);
    m_wnd[Card][ItemCard::Name]->text = m_wnd[Card][ItemCard::Level]->text = "";
  }
  m_wnd[Name]->text = mech->GetColorName();
  m_wnd[BtnHero]->text = mech->GetWearerName();
  for (int control : {BtnHero, BtnLeft, BtnRight}) m_wnd[control]->active = mech->inWarrior != 0;
  ShowLevels(*mech);
}

void MechWindow::Turn(int by) {
  const CTreasure* mech = Mech();
  if (!mech || !mech->inWarrior || raising || isPlaying) return;
  const std::vector<Id> ring = g_Treasure.GetWarriorMech(GroupOf(mech->inWarrior));
  auto shown = std::ranges::find(ring, entry);
  if (shown == ring.end() || ring.size() < 2) return;
  entry = ring[std::size_t(shown - ring.begin() + std::ssize(ring) + by) % ring.size()];
  power.Forget();
  Draw();
}

void MechWindow::ShowResult(Request& raising, std::function<void()> effect, std::function<void()> done) {
  auto play = [this, effect] {
    UIUtility::HoldInput(m_wnd);
    effect();
  };
  auto show = [this, done] {
    isPlaying = false;
    if (done) done();
    Draw();
  };
  auto look = [raised = entry] {
    const CTreasure* mech = g_Treasure.GetTreasureById(raised);
    return mech ? std::int64_t(mech->GetBattle()) : 0;
  };
  power.Follow(raising, look, GLShowFightInc).Then(m_wnd, [=, this, raised = entry] {
    if (!Mech() || raised != entry) return;
    isPlaying = true;
    ScriptHelp::StartCoroutine(m_wnd, {ConstantTemplate.MERCENARY_RECEff_Time, play, 0.1, show, 0.1,
                                       [this] { UIUtility::FreeInput(m_wnd); }});
  });
}

void MechWindow::OnClickCurEquip() {
  if (g_PanelMain) g_PanelMain.SetToggleValue(CPanelMain::WARRIOR);
}
