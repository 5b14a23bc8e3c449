#include "ui/house/panelhouse.h"

#include "battle/stagemanager.h"
#include "data/constanttemplate.h"
#include "host/touch.h"
#include "logic/functionopen.h"
#include "ui/guide/guidehelper.h"
#include "ui/house/house.h"
#include "ui/main/destinations.h"
#include "ui/main/panelmain.h"

namespace {

enum Control { DragSurface, Menu, Quick };

/// Who keeps what the player owns: he opens the bag.
const Destination kStore(
    "Storekeeper", {}, [] { g_HousePanel.OnClickOpenNPC(CHouse::Store, true); }, CPanelMain::BAG);

bool IsHome() { return g_PanelMain.CheckTabType(CPanelMain::BAG) && StageManager.IsIdle(); }

}  // namespace

void CHousePanel::OnOpen(Ref) {
  holds = false;
  ShowMenu(false);
}

void CHousePanel::OnClose() { g_House.Hide(); }
void CHousePanel::OnTabHidden() { g_House.Hide(); }
void CHousePanel::OnFightBegin() { g_House.Hide(); }
void CHousePanel::OnFightOver(bool) {
  if (IsHome()) g_House.Show(false);
}

void CHousePanel::OnTabShown() {
  visited = 0;
  if (!IsHome()) return;
  g_House.Show(true);
  ShowMenu(false);
  Turn();
}

void CHousePanel::Turn() {
  if (wanted) g_House.TurnTo(std::exchange(wanted, 0), isAtOnce);
}

void CHousePanel::Update(double) {
  if (g_House.IsShown() && !StageManager.IsIdle()) g_House.Hide();  // a fight is on its way
  g_House.Advance();
  const bool moves = IsMoving();
  if (moves && !holds) UIUtility::HoldInput(m_wnd);
  if (!moves && holds) UIUtility::FreeInput(m_wnd);
  holds = moves;
  // The tutor points at one figure, and nobody else feels the finger.
  m_wnd[DragSurface]->place = GuideHelper.IsRunning() ? g_House.PlaceOf(shown) : Place();
  if (!moves) OnClick(std::exchange(visited, 0));
}

void CHousePanel::SecondUpdate(double) { g_House.Refresh(); }

bool CHousePanel::IsMoving() const { return g_House.IsShown() && g_House.IsMoving(); }

void CHousePanel::SetGuideTab(int figure, bool atOnce) {
  wanted = shown = figure;
  isAtOnce = atOnce;
  if (g_House.IsShown()) Turn();
}

void CHousePanel::OnClickOpenNPC(int figure, bool atOnce) {
  SetGuideTab(figure, atOnce);
  if (IsMoving()) visited = figure;
  else OnClick(figure);
}

void CHousePanel::OnClick(int figure) {
  switch (figure) {
    case CHouse::Shop:
      if (IsFunctionOpened(ConstantTemplate.SpecialShopOpenLv, true)) GoTo("SpecialShop");
      break;
    case CHouse::Rank:
      if (IsFunctionOpened(ConstantTemplate.RankOpenLv, true)) GoTo("Rank");
      break;
    case CHouse::MainHero:
      g_House.Approach(figure);
      ShowMenu(true);
      break;
    case CHouse::Store: OnClickBag(); break;
    case CHouse::Mailbox: UIUtility::ShowPanel("MailboxPanel"); break;
  }
}

void CHousePanel::OnClickBag() { UIUtility::ShowPanel("BagPanel"); }

void CHousePanel::OnClickCloseMainHero() {
  g_House.StepBack();
  ShowMenu(false);
}

/// What the main character wears is chosen from a menu, and meanwhile nobody else can be tapped.
void CHousePanel::ShowMenu(bool shows) {
  m_wnd[Menu]->active = shows;
  m_wnd[DragSurface]->active = m_wnd[Quick]->active = m_wnd["Hint"]->active = !shows;
  m_wnd[shows ? Menu : Quick]->PlayTweens();
}

void CHousePanel::StartDrag() { dragged = 0; }

void CHousePanel::OnDrag() {
  if (GuideHelper.IsRunning()) return;  // the tutor has turned it to somebody
  g_House.Drag(Touch::distance.x - dragged);
  dragged = Touch::distance.x;
}

void CHousePanel::OnClickRoom() { OnClick(GuideHelper.IsRunning() ? shown : g_House.FigureAt(Touch::point)); }
