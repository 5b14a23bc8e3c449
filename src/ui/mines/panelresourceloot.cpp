#include "ui/mines/panelresourceloot.h"

#include "data/constanttemplate.h"
#include "data/gamemessage.h"
#include "data/modetables.h"
#include "logic/hero.h"
#include "logic/plunder.h"
#include "network/msgplunder.h"
#include "network/wait.h"
#include "ui/lists.h"
#include "ui/main/destinations.h"
#include "ui/mines/panelresourceinfo.h"
#include "ui/team/panelresourceteam.h"

namespace {

const Destination kWay("Plunder Link31", {FromLevel(ConstantTemplate.PlunderLockLv)},
                       [] { g_ResourceLoot.OpenPanel(PlunderType::Gold); });

enum Control { TabGold, TabDiamond, DiamondLock, Page, FightsLeft, Mines };
enum MineControl { Picture, Name, Holder, OwnMark };

void ShowMine(Ref cell, const PlunderTemplate* row) {
  cell->active = row != nullptr;
  if (!row) return;
  const CPlunder::Mine* mine = g_Plunder.GetResInfo(row->id);
  const bool isHeld = mine && mine->isOccupy;
  cell->call = Format("CResourceLoot:OnClickPageMine(%d)", row->id);
  cell[Picture]->sprite = row->pic;
  cell[Name]->text = row->name;
  cell[Holder]->text = isHeld ? GameMessage("PLUNDER_NEW_SERVER_NAME1",
                                            GLGetNameWithServer(mine->record.name, mine->record.idserver))
                              : "";
  cell[OwnMark]->active = g_Plunder.IsOwn(row->id);
}

int Area() { return ConstantTemplate.GetPlunderLvState(g_Hero.GetLevel()); }

}  // namespace

void CResourceLoot::OpenPanel(int type) {
  shown =
      type == PlunderType::Diamond && !CPlunder::IsDiamondLocked() ? PlunderType::Diamond : PlunderType::Gold;
  pages.clear();
  UIUtility::ShowPanel("ResourceLootPanel");
}

void CResourceLoot::OnOpen(Ref) {
  if (!shown) shown = PlunderType::Gold;
  area = Area();
  g_MsgPlunder.QuestAll();
}

void CResourceLoot::CloseDetails() {
  for (const char* window : {"ResourceInfoPanel", "ResourceMinePanel"}) UIUtility::HidePanel(window);
}

void CResourceLoot::BeginAnew() {
  pages.clear();
  CloseDetails();
  g_ResourceTeam.CloseFor(kMineTeam);
}

/// With his level he has come to the next area.
void CResourceLoot::SecondUpdate(double) {
  if (std::exchange(area, Area()) != area) g_MsgPlunder.QuestAll();
}

void CResourceLoot::Draw() {
  const bool isLocked = CPlunder::IsDiamondLocked();
  m_wnd[TabGold]->on = shown == PlunderType::Gold;
  m_wnd[TabDiamond]->on = shown == PlunderType::Diamond;
  m_wnd[TabDiamond]->locked = m_wnd[DiamondLock]->active = isLocked;

  const auto& all = Template::GetPlunderTempByType(Area(), shown);
  const int count = int(all.size()), page = std::min(pages[shown], count - 1) + 1;
  m_wnd["Title"]->text = GameMessage(Format("Plunder_Title_%d", Area()));
  m_wnd[Page]->text = Format("%d/%d", page, count);
  FindChild(m_wnd, "BtnPageUp")->grey = page <= 1;
  FindChild(m_wnd, "BtnPageDown")->grey = page >= count;
  const int most = ConstantTemplate.DailyMaxPlunderUse, left = std::clamp(g_Plunder.plunderUse, 0, most);
  m_wnd[FightsLeft]->text =
      GameMessage(left ? "ResourceDailyLeftTime" : "RedResourceDailyLeftTime", left, most);
  Fill(m_wnd[Mines], Template::GetPlunderTempByTypePage(Area(), shown, page), ShowMine);
}

void CResourceLoot::OnClickToggle(int type) {
  if (type == PlunderType::Diamond && CPlunder::IsDiamondLocked())
    return Tell("ResourceDiamondLock", ConstantTemplate.PlunderDiamondLockLv);
  if (!m_wnd || type == shown) return;
  shown = type;
  Draw();
  ScrollTo(m_wnd[Mines], 0);
}

void CResourceLoot::Turn(int by) {
  if (!m_wnd) return;
  const int last = int(Template::GetPlunderTempByType(Area(), shown).size()) - 1;
  pages[shown] = std::clamp(pages[shown] + by, 0, std::max(last, 0));
  Draw();
  ScrollTo(m_wnd[Mines], 0);
}

void CResourceLoot::OnClickPageMine(Id mine) {
  ONCE();
  g_ResourceInfo.Look(m_wnd, mine);
}
