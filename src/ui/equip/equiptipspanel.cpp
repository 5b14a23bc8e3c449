#include "ui/equip/equiptipspanel.h"

#include <cmath>

#include "data/constanttemplate.h"
#include "data/gamemessage.h"
#include "data/template/teamequipenhancetemplate.h"
#include "logic/bagmgr.h"
#include "logic/functionopen.h"
#include "logic/hero.h"
#include "logic/teamequipbag.h"
#include "network/msgteamequip.h"
#include "ui/stepup.h"
#include "ui/equip/equipchangepanel.h"
#include "ui/equip/equipslot.h"
#include "ui/tips/paneltips.h"
#include "data/itemtables.h"
#include "data/uihelper.h"

namespace {

enum BottomControl { Tabs, EnhancePage = 3, GemPage, EnhanceDot, GemDot, AdvancePage = 8, AdvanceDot };
enum TopControl {
  Icon,
  Score,
  Level,
  Name,
  BaseAttribute,
  Appended,
  Enhancement,
  Border,
  Badge,
  Gems,
  Background = 11
};
enum EnhanceControl {
  Below,
  Top,
  TopAttributes,
  LevelNow,
  LevelNext,
  AttributesNow,
  AttributesNext,
  Materials,
  MultiCaption = 10,
  MultiGold,
  SingleGold = 14
};
enum MaterialControl { MaterialBorder, MaterialIcon, MaterialCount, MaterialAdd };

constexpr int kSlots = 9, kMostLevels = 5;

using Row = TeamEquipEnhanceTemplate;

/// What takes a slot to that level; nullptr when there is no such level.
const Row* StepTo(int slot, std::int64_t level) { return FindBy<&Row::pos, &Row::enhancelv>(slot, level); }

Items MaterialsOf(const Row& row) {
  return {{row.needitem1, row.neednum1}, {row.needitem2, row.neednum2}, {row.needitem3, row.neednum3}};
}

void ShowMaterial(Ref cell, const Item& need) {
  const ItemTemplate* item = Template::GetItemTemplate(need.id);
  cell->active = item != nullptr;
  if (!item) return;
  const std::int64_t held = g_bagMgr.GetItemCount(need.id);
  const bool isShort = held < need.count;
  cell[MaterialBorder]->sprite = UIHelper::GetQualitySpriteName(item->quality);
  cell[MaterialIcon]->texture = item->icon;
  cell[MaterialCount]->text =
      isShort ? GameMessage("ItemLessNum", held, need.count) : Format("%d/%d", held, need.count);
  cell[MaterialAdd]->active = isShort;
  cell->call = Format("CEquipTipsPanel:OnClickCostItem(%d,%d )", need.id, need.count);
}

}  // namespace

const CTeamEquip* CEquipTipsPanel::Piece() const { return g_TeamEquipBag.GetEquipItem(curPos); }

void CEquipTipsPanel::OpenPanel(std::optional<Id> id) {
  if (!id) return;
  const CTeamEquip* piece = g_TeamEquipBag.GetEquipItemByID(*id);
  curPos = piece ? piece->GetPos() : 0;
  UIUtility::ShowPanel("EquipTipsPanel");
}

void CEquipTipsPanel::OnOpen(Ref) {
  Ref bottom = Bottom();
  for (auto [dot, page] : {std::pair(EnhanceDot, Enhance), {GemDot, Gem}, {AdvanceDot, Advance}})
    Attach(bottom[dot], bottom[Tabs][page - 1]);
  if (showType == Gem && !IsFunctionOpened(ConstantTemplate.GamOpenLv)) showType = Enhance;
  if (showType == Advance && !IsFunctionOpened(ConstantTemplate.EquipAdvancedOpenLv)) showType = Enhance;
  selectGridIndex = 1;
  isAutoUpgrade = false;
  ShowPage(showType);
}

/// Whoever closes it finds the same page next time, whoever was led elsewhere the first one.
void CEquipTipsPanel::OnClickClose() {
  if (isAutoUpgrade) return;
  const Page page = showType;
  Window::OnClickClose();
  showType = page;
}

void CEquipTipsPanel::OnClose() {
  showType = Enhance;
  UIEffect::Clear();
}

void CEquipTipsPanel::Update(double) {
  LockTabs();
  if (showType == Gem) RaiseOn();
}

void CEquipTipsPanel::Draw() {
  LockTabs();
  const CTeamEquip* piece = Piece();
  m_wnd[0]->active = piece != nullptr;
  if (!piece) return;
  ShowTop(*piece);
  Ref bottom = Bottom();
  bottom[EnhanceDot]->active = g_TeamEquipBag.IsPosCanEh(curPos);
  bottom[GemDot]->active = g_TeamEquipBag.IsPosCanGemUp(curPos);
  bottom[AdvanceDot]->active = g_TeamEquipBag.IsPosCanAdvanced(curPos);
  if (showType == Enhance) ShowEnhancement();
  if (showType == Gem) ShowGemPage();
  if (showType == Advance) ShowAdvancePage();
}

void CEquipTipsPanel::ShowTop(const CTeamEquip& piece) {
  using namespace EquipSlotLook;
  Ref card = m_wnd[0];
  ShowPicture(card[Icon], card[Border], card[Background], piece.type);
  card[Score]->text = GameMessage("EquipScore", piece.GetBasePower());
  card[Level]->text = "Lv." + std::to_string(piece.GetLevel());
  card[Name]->text = CItem::GetColorNameDesc(piece.type);
  card[BaseAttribute]->text = piece.GetBasePropertyDes();
  card[Appended]->text = piece.GetAppendOriginalDes();
  card[Enhancement]->text = Plus(piece.GetEnhanceLv());
  ShowAdvance(card[Badge], piece.GetAdvanceLv());
  ShowGems(card[Gems], card["Equip1"], curPos);
}

/// A locked tab asks its method and shows nothing: that tells why, or that the player has to wait.
void CEquipTipsPanel::LockTabs() {
  Ref tabs = Bottom()[Tabs];
  auto lock = [&](Page page, int level) { tabs[page - 1]->locked = busy || !IsFunctionOpened(level); };
  lock(Enhance, 0);
  lock(Gem, ConstantTemplate.GamOpenLv);
  lock(Advance, ConstantTemplate.EquipAdvancedOpenLv);
}

void CEquipTipsPanel::ShowPage(Page page) {
  showType = page;
  materials = {};
  Ref tab = Bottom()[Tabs][page - 1];
  if (tab->on) Draw();
  else tab->Switch(true);  // which comes back here
}

void CEquipTipsPanel::OnClickIntensify() {
  if (!busy) ShowPage(Enhance);
}

void CEquipTipsPanel::OnClickGem() {
  if (!busy && IsFunctionOpened(ConstantTemplate.GamOpenLv, true)) ShowPage(Gem);
}

void CEquipTipsPanel::OnClickAdvance() {
  if (!busy && IsFunctionOpened(ConstantTemplate.EquipAdvancedOpenLv, true)) ShowPage(Advance);
}

void CEquipTipsPanel::OnClickGamLock() { IsFunctionOpened(ConstantTemplate.GamOpenLv, true); }
void CEquipTipsPanel::OnClickAdvancedLock() { IsFunctionOpened(ConstantTemplate.EquipAdvancedOpenLv, true); }

/// To the next slot with a piece, round and round.
void CEquipTipsPanel::GoToSlot(int step) {
  if (busy || isAutoUpgrade || !Piece()) return;
  do curPos = (curPos - 1 + step + kSlots) % kSlots + 1;
  while (!Piece());
  materials = {};
  Draw();
}

void CEquipTipsPanel::OnClickChangeBtn() {
  if (const CTeamEquip* piece = Piece(); m_wnd && piece) g_EquipChangePanel.OpenPanel(curPos, piece->id);
}

void CEquipTipsPanel::OnClickGold() { OnClickCostItem(ShopMoneyType::Gold, 0); }
void CEquipTipsPanel::OnClickCostItem(Id item, std::int64_t count) {
  if (!isAutoUpgrade) ShowTips("Missing", item, count);
}

// Enhancing.

void CEquipTipsPanel::ShowEnhancement() {
  const int level = g_Hero.GetEquipEnhanceLv(curPos);
  const Row *now = StepTo(curPos, level), *next = StepTo(curPos, level + 1LL);
  const Property all = Piece()->GetProperty();
  Ref page = Bottom()[EnhancePage];
  page[Below]->active = next != nullptr;
  page[Top]->active = !next;
  std::string before, after;
  if (const Row* shown = next ? next : FindAll<&Row::pos>(curPos).back())
    for (std::size_t i = 0; i < shown->attr.size(); ++i) {
      const auto [type, value] = shown->attr[i];
      const double gain = value - (now && i < now->attr.size() ? now->attr[i].second : 0);
      before += all.GetColonDes(type) + "\n";
      after += Format("%d\n", std::floor(all.GetValue(type) + gain));
    }
  page[TopAttributes]->text = before;
  if (!next) return;

  page[LevelNow]->text = GameMessage("TeamEquip_Level") + std::to_string(level);
  page[LevelNext]->text = GameMessage("TeamEquip_Level") + std::to_string(level + 1);
  page[AttributesNow]->text = before;
  page[AttributesNext]->text = after;

  const int levels = LevelsAtOnce();
  page[MultiCaption]->text = GameMessage("TeamEquip_BtnMulti", levels);
  Show(page[MultiGold], EnhancementCost(levels), CostColors::RedGreenText);
  Show(page[SingleGold], EnhancementCost(1), CostColors::RedGreenText);
  const Items materials = MaterialsOf(*next);
  for (int i = 0; i < std::ssize(materials); ++i)
    ShowMaterial(page[Materials + i], materials[std::size_t(i)]);
}

/// What so many levels cost at one go. Of the materials only the first is asked for; the server looks at all.
Cost CEquipTipsPanel::EnhancementCost(int levels) const {
  const int level = g_Hero.GetEquipEnhanceLv(curPos), multiple = ConstantTemplate.HeroLevelUpMultiple;
  std::int64_t gold = 0;
  Item material{};
  for (int i = 1; i <= levels; ++i)
    if (const Row* row = StepTo(curPos, level + i)) {
      if (i == 1) material.id = row->needitem1;
      gold += row->needgold, material.count += row->neednum1;
    }
  Cost cost;
  cost.Level((level + levels + multiple - 1) / multiple).Else("TeamEquip_EnLvLessNo");
  cost.Gold(gold).Else("TeamEquip_EnGoldLessNo");
  if (material.id) cost.Items({material}).Else("TeamEquip_EnMaterialLessNo");
  return cost;
}

int CEquipTipsPanel::LevelsAtOnce() const {
  const int level = g_Hero.GetEquipEnhanceLv(curPos);
  int ahead = 0;
  while (ahead < kMostLevels && StepTo(curPos, level + ahead + 1)) ++ahead;
  return std::max(StepsToPay(ahead, [this](int levels) { return EnhancementCost(levels); }), 1);
}

void CEquipTipsPanel::OnClickIntensifyOnTime(std::optional<int> times) {
  ONCE(busy);
  const CTeamEquip* piece = Piece();
  if (!m_wnd || !piece) return;
  const int levels = times.value_or(LevelsAtOnce());
  const std::int64_t level = std::int64_t(g_Hero.GetEquipEnhanceLv(curPos)) + levels;
  if (levels < 1 || !StepTo(curPos, level) || !EnhancementCost(levels).Pay()) return;
  const std::string name = UIHelper::GetQualityColorEx(piece->GetQuality()) + piece->GetTemplate()->name;
  g_MsgTeamEquip.SendEquipEnhanceMsg(piece->id, levels).Then(m_wnd, [=] {
    Tell("TeamEquip_EnMessage", name, level);
  });
}
