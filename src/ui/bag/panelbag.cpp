#include "ui/bag/panelbag.h"

#include <algorithm>

#include "data/constanttemplate.h"
#include "data/gamemessage.h"
#include "data/itemtables.h"
#include "logic/bagmgr.h"
#include "logic/functionopen.h"
#include "logic/teamequipbag.h"
#include "logic/treasuremgr.h"
#include "network/msgbag.h"
#include "ui/bag/panelbagtips.h"
#include "ui/cost.h"
#include "ui/itemcard.h"
#include "ui/lists.h"
#include "ui/main/destinations.h"
#include "ui/mech/panelbagmechtips.h"
#include "ui/mech/panelmechcombine.h"
#include "ui/tabs.h"
#include "ui/tips/panelcommontips.h"

namespace {

enum Control { FirstTab, List = 6, Places, BtnExtend, BtnMechs };
enum CellControl { Card, Usable, Worn };

constexpr std::size_t kFewestCells = 35;

// Each cell is an item: a piece of equipment or a mech by its own id. 0 is an empty place.

/// As many as there is room for.
Items Pieces() {
  Items pieces;
  for (Id id : g_TeamEquipBag.GetEquipIdBag()) pieces.push_back({id, 1, 0});
  pieces.resize(std::size_t(std::max(g_TeamEquipBag.GetMaxSize(), 0)));
  return pieces;
}

int QualityOf(const CTreasure& mech) { return mech.GetTemplate() ? mech.GetTemplate()->quality : 0; }

/// Worn ones first, then the best.
Items Mechs() {
  std::vector<const CTreasure*> mechs;
  for (const auto& [id, mech] : g_Treasure.GetAll()) mechs.push_back(&mech);
  std::ranges::stable_sort(mechs, std::greater{}, [](const CTreasure* mech) {
    return std::pair(mech->inWarrior > 0, QualityOf(*mech));
  });
  Items cells;
  for (const CTreasure* mech : mechs) cells.push_back({mech->entry, mech->GetCount(), 0});
  return cells;
}

/// The best first.
Items ItemsOf(Bag_Type::Type tab) {
  Items items = g_bagMgr.GetItemsByBagType(tab);
  std::ranges::sort(items, {}, [](const Item& item) {
    auto* row = Find<ItemTemplate>(item.id);
    return std::pair(row ? -row->quality : 0, item.id);
  });
  return items;
}

Items CellsOf(int tab) {
  if (tab == Bag_Type::Equip) return Pieces();
  Items cells = tab == Bag_Type::Mech ? Mechs() : ItemsOf(Bag_Type::Type(tab));
  cells.resize(std::max(cells.size(), kFewestCells));
  return cells;
}

void ShowCell(Ref cell, int tab, const Item& item) {
  auto* row = Find<ItemTemplate>(item.id);
  auto* piece = tab == Bag_Type::Equip ? g_TeamEquipBag.GetBagItem(item.id) : nullptr;
  auto* mech = tab == Bag_Type::Mech ? g_Treasure.GetTreasureById(item.id) : nullptr;
  const bool isItem = tab != Bag_Type::Equip && tab != Bag_Type::Mech && row;
  if (piece) ItemCard::SetEquip(cell[Card], *piece);
  else if (mech) ItemCard::SetTreasure(cell[Card], *mech);
  else if (isItem) ItemCard::SetData(cell[Card], item.id, item.count);
  else ItemCard::SetEmpty(cell[Card]);
  cell[Usable]->active =
      isItem && (row->useType == UseItemType::UseToFixReward || row->useType == UseItemType::UseToChoose);
  cell[Worn]->active = mech && mech->inWarrior > 0;
}

const BagSizeDiamondTemplate* NextStep() {
  return Template::GetNextBagDataBySize(BagSizeType::EquipBag, g_TeamEquipBag.GetMaxSize());
}

bool CanGrow() { return g_TeamEquipBag.GetMaxSize() < Template::GetMaxBagSizeByType(BagSizeType::EquipBag); }

/// The player has seen what he can use.
void ForgetNews() { g_bagMgr.clickItemPoint = g_bagMgr.addItemUseItem = false; }

}  // namespace

void CBagPanel::OpenPanel(int tab) {
  UIUtility::ShowPanel("BagPanel");
  if (tab >= Bag_Type::Equip && tab <= Bag_Type::Mech) m_wnd[FirstTab + tab - 1]->Switch(true);
}

void CBagPanel::OnOpen(Ref) {
  curType = Bag_Type::Equip;
  LockTab(m_wnd[FirstTab + int(Bag_Type::Mech) - 1], ConstantTemplate.WarriorMechOpenLv);
}

void CBagPanel::Draw() {
  Fill(m_wnd[List], CellsOf(curType),
       [tab = curType](Ref cell, const Item& item) { ShowCell(cell, tab, item); });
  m_wnd[Places]->active = m_wnd[BtnExtend]->active = curType == Bag_Type::Equip;
  m_wnd[BtnMechs]->active = curType == Bag_Type::Mech;
  m_wnd[Places]->text = GameMessage(g_TeamEquipBag.IsFull() ? "Bag_Equip_Full" : "Bag_Equip_Count",
                                    g_TeamEquipBag.GetSize(), g_TeamEquipBag.GetMaxSize());
  m_wnd[BtnExtend]->enabled = CanGrow();
}

void CBagPanel::OnClickToggle(int tab) {
  if (!m_wnd || tab < Bag_Type::Equip || tab > Bag_Type::Mech) return;
  if (tab == Bag_Type::Mech && !IsFunctionOpened(ConstantTemplate.WarriorMechOpenLv, true)) return;
  curType = tab;
  if (tab == Bag_Type::Item) ForgetNews();
  Draw();
  ScrollTo(m_wnd[List], 0);
}

void CBagPanel::OnClickItem() {
  auto item = Tapped<Item>();
  if (!item || !item->id) return;
  if (curType == Bag_Type::Equip) g_BagEquipTips.OpenPanel(item->id);
  else if (curType == Bag_Type::Mech) g_BagMechTips.OpenPanel(item->id);
  else g_BagItemTips.OpenPanel(item->id);
}

void CBagPanel::OnClickSmelt() { GoTo("Smelt"); }

void CBagPanel::OnClickExtended() {
  if (!CanGrow()) return;
  const BagSizeDiamondTemplate* next = NextStep();
  if (!next || next->diamond <= 0) return logerror("数据错误");
  // It stays until the server has answered: who is short of diamonds may get some.
  g_CommonTipsPanel.ShowNormalOneBtn(
      GameMessage("DilatationTips", next->diamond, next->size - g_TeamEquipBag.GetMaxSize()), "",
      [this](int, bool) { BuyPlaces(); }, false);
}

void CBagPanel::BuyPlaces() {
  ONCE();
  const BagSizeDiamondTemplate* next = NextStep();
  if (next && Cost().Diamonds(next->diamond).Else("DiamondLess").Pay())
    g_MsgBag.BagDilatation(BagSizeType::EquipBag);
}

void CBagPanel::OnClickMechExpand() { g_MechCombinePanel.ToOpen(); }

bool HasRoomForEquipment() {
  if (!g_TeamEquipBag.IsFull()) return true;
  g_CommonTipsPanel.ShowPanel(
      {.text = GameMessage("TeamEquipBagIsFull"),
       .title = GameMessage("MessageBoxTitle"),
       .buttons = {{CommonTipsBtnType::Middle, GameMessage("SpeedBtnNameWhenBagFull")}},
       .callback = [](int, bool) { GoTo("Storekeeper"); }});
  return false;
}
