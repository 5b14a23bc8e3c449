// The gems in a slot: set, taken out and raised.
#include "data/gamemessage.h"
#include "lib/clock.h"
#include "lib/lookup.h"
#include "logic/hero.h"
#include "logic/teamgembag.h"
#include "network/msggem.h"
#include "ui/cost.h"
#include "ui/equip/equipslot.h"
#include "ui/equip/equiptipspanel.h"
#include "ui/lists.h"
#include "data/itemtables.h"

namespace {

enum PageControl {
  Places,
  RaiseGroup = 4,
  GemIcon,
  GemName,
  RaisePart,
  Change = 10,
  Gold,
  AddMark = 13,
  CostIcon,
  CostCount,
  TopPart,
  TopAttribute,
  BagGroup,
  Bag,
  DiamondCheck,
  AutoMark = 22,
  CardNow = 24,
  CardNext,
  DiamondGroup,
  DiamondCost
};
enum PlaceControl { Lock, Add, Icon, Selected, CanRaise, Remove, Attribute, Level, Border, Background };
enum CardControl { CardLevel, CardCount, CardIcon, CardAttribute, CardBorder, CardBackground };
enum BagControl { BagBackground, BagIcon = 2, BagCount, BagName, BagLevel, BagBorder };

constexpr int kPlaces = 4, kRaised = 23103106;
constexpr double kBetweenRaises = 0.3, kPatience = 2;

bool isGemUseDiamond = false;  // the player's choice for this session
CLEARED_AT_LOGIN(isGemUseDiamond);

std::pair<int, double> AttributeOf(Id gem) {
  auto* item = Find<ItemTemplate>(gem);
  return item && !item->property.empty() ? item->property.front() : std::pair(0, 0.0);
}
std::string AttributeText(Id gem) {
  auto [type, value] = AttributeOf(gem);
  return Property::GetPlusDes(type, value);
}
std::string NameOf(Id gem) {
  auto* item = Find<ItemTemplate>(gem);
  return item ? item->name : "";
}
std::string LevelText(Id gem) { return "Lv." + std::to_string(GetGemLevel(gem)); }

void ShowPlace(Ref cell, int slot, int place, const GemRecord* gem, bool isSelected) {
  const bool isOpen = CTeamGemBag::IsGridOpen(slot, place);
  if (!isOpen) gem = nullptr;
  cell[Lock]->active = !isOpen;
  cell[Add]->active = isOpen && !gem;
  cell["Vacant"]->active = isOpen && !gem;
  cell[Selected]->active = isSelected;
  cell[Remove]->active = isSelected && gem;
  cell[CanRaise]->active = gem && CTeamGemBag::CheckGemCanUp(*gem);
  for (int control : {Icon, Attribute, Level, Border, Background}) cell[control]->active = gem != nullptr;
  if (!gem) return;
  EquipSlotLook::ShowPicture(cell[Icon], cell[Border], cell[Background], gem->type);
  cell[Attribute]->text = AttributeText(gem->type);
  cell[Level]->text = LevelText(gem->type);
}

void ShowCard(Ref card, Id gem, const std::string& count) {
  card->active = gem != 0;
  if (!gem) return;
  EquipSlotLook::ShowPicture(card[CardIcon], card[CardBorder], card[CardBackground], gem);
  card[CardLevel]->text = LevelText(gem);
  card[CardAttribute]->text = AttributeText(gem);
  card[CardCount]->text = count;
}

/// What a level-up uses up besides the gem itself; nothing for a gem that needs none.
Item MaterialOf(const GemUpTemplate& row) { return row.subitem.empty() ? Item{} : row.subitem.front(); }

/// What the next level brings and takes.
void ShowRise(Ref page, Id gem, const GemUpTemplate& row) {
  const auto [type, value] = AttributeOf(gem);
  const auto [nextType, nextValue] = AttributeOf(row.nextgem);
  page[Change]->text =
      GameMessage("Equip_GemAttr", Property::GetPropertyName(type), Property::GetValueTextMethod(type, value),
                  Property::GetPropertyName(nextType), Property::GetValueTextMethod(nextType, nextValue));
  const Item material = MaterialOf(row);
  const std::int64_t loose = g_TeamGemBag.GetGemCountByType(gem), missing = material.count - loose;
  ShowCard(page[CardNow], gem,
           Format(missing > 0 ? "[ff0000]%d[-]/%d" : "%d/%d", loose + 1, material.count + 1));
  ShowCard(page[CardNext], row.nextgem, "1");
  page[DiamondGroup]->active = missing > 0;
  page[DiamondCost]->text = std::to_string(missing * row.diamond);
  Show(page[Gold], Cost().Gold(row.gold), CostColors::RedText);

  const Cost cost = isGemUseDiamond ? Cost().Diamonds(row.diamond) : Cost().Items({material});
  auto* paidWith = Template::GetItemTemplate(isGemUseDiamond ? Id(ShopMoneyType::Diamond) : material.id);
  page[CostIcon]->texture = paidWith ? paidWith->icon : "";
  Show(page[CostCount], cost, CostColors::RedText);
  page[AddMark]->active = !cost.IsMet();
}

}  // namespace

std::optional<GemRecord> CEquipTipsPanel::ChosenGem() const {
  const auto gems = g_TeamGemBag.GetGemPosInfo(curPos);
  auto gem = gems.find(selectGridIndex);
  return gem == gems.end() ? std::nullopt : std::optional(gem->second);
}

void CEquipTipsPanel::ShowGemPage() {
  if (!CTeamGemBag::IsGridOpen(curPos, selectGridIndex)) selectGridIndex = 1;
  Ref page = GetGemPage();
  const auto gems = g_TeamGemBag.GetGemPosInfo(curPos);
  for (int place = 1; place <= kPlaces; ++place) {
    ShowPlace(page[Places + place - 1], curPos, place, Lookup(gems, place), place == selectGridIndex);
  }

  const std::optional<GemRecord> gem = ChosenGem();
  const GemUpTemplate* row = gem ? CTeamGemBag::GetGemUpTpl(gem->type) : nullptr;
  const bool canRise = row && row->nextgem;
  page[RaiseGroup]->active = gem.has_value();
  page[BagGroup]->active = !gem;
  page[DiamondCheck]->active = isGemUseDiamond;
  page[AutoMark]->active = isAutoUpgrade;
  if (!gem) return ShowLooseGems(page[Bag]);

  page[RaisePart]->active = canRise;
  page[TopPart]->active = !canRise;
  page[GemIcon]->active = !canRise;  // or it stands on a card
  page[GemIcon]->texture = Find<ItemTemplate>(gem->type)->icon;
  page[GemName]->text = NameOf(gem->type);
  const auto [type, value] = AttributeOf(gem->type);
  page[TopAttribute]->text = GameMessage("Equip_GemMaxAttr", Property::GetPropertyName(type),
                                         Property::GetValueTextMethod(type, value));
  if (canRise) ShowRise(page, gem->type, *row);
}

void CEquipTipsPanel::ShowLooseGems(Ref list) {
  Fill(list, g_TeamGemBag.GetCanInsertGems(curPos), [](Ref cell, const Item& gem) {
    EquipSlotLook::ShowPicture(cell[BagIcon], cell[BagBorder], cell[BagBackground], gem.id);
    cell[BagCount]->text = std::to_string(gem.count);
    cell[BagName]->text = NameOf(gem.id);
    cell[BagLevel]->text = LevelText(gem.id);
    cell->call = "CEquipTipsPanel.OnWearGem(" + std::to_string(gem.id) + ")";
  });
}

void CEquipTipsPanel::OnClickGemGrid(int place) {
  if (isAutoUpgrade || place < 1 || place > kPlaces) return;
  if (!CTeamGemBag::IsGridOpen(curPos, place))
    return Tell("Equip_GemEhLv", CTeamGemBag::GetGridOpenLv(place));
  selectGridIndex = place;
  Draw();
}

/// Rather a gem that has been blessed already than one of the stock.
void CEquipTipsPanel::OnWearGem(Id entry) {
  ONCE();
  if (!m_wnd || !g_TeamGemBag.GetGemCountByType(entry)) return;
  const Id blessed = g_TeamGemBag.GetGemByType(entry);
  g_MsgGem.QuestWear({{curPos, selectGridIndex, blessed ? blessed : entry, blessed ? 0 : 1}}).Then(m_wnd, [] {
    Tell("Equip_GemInsertSucc");
  });
}

void CEquipTipsPanel::OnClickRemoveGem() {
  ONCE();
  if (auto gem = ChosenGem(); gem && !isAutoUpgrade) g_MsgGem.QuestOff(gem->id);
}

void CEquipTipsPanel::OnToggleUseDiamond() {
  if (isAutoUpgrade) return;
  isGemUseDiamond = !isGemUseDiamond;
  Draw();
  const auto gem = ChosenGem();
  auto* row = gem ? CTeamGemBag::GetGemUpTpl(gem->type) : nullptr;
  if (isGemUseDiamond && row && g_Hero.diamond < row->diamond) UIUtility::ShowPanel("MsgBoxCharge");
}

void CEquipTipsPanel::OnClickGemMat() {
  const auto gem = ChosenGem();
  auto* row = gem ? CTeamGemBag::GetGemUpTpl(gem->type) : nullptr;
  if (row && !isGemUseDiamond) OnClickCostItem(MaterialOf(*row).id, MaterialOf(*row).count);
}

void CEquipTipsPanel::OnClickUpgradeGem() {
  if (!isAutoUpgrade) UpgradeGem();
}

/// Whatever is missing ends the automatic rise as well.
void CEquipTipsPanel::UpgradeGem() {
  ONCE(raising);
  const auto gem = ChosenGem();
  auto* row = gem ? CTeamGemBag::GetGemUpTpl(gem->type) : nullptr;
  if (!row || !row->nextgem) return StopRaising();
  if (!Cost().Gold(row->gold).Pay()) return StopRaising();

  const Item material = MaterialOf(*row);
  if (CItem::GetItemCount(material.id) >= material.count) {
    const auto others = g_TeamGemBag.GetGemsByTypeCount(gem->id, material.id, std::size_t(material.count));
    return Raise(*gem, others, false);
  }
  if (isGemUseDiamond) {
    const std::int64_t missing = material.count - g_TeamGemBag.GetGemCountByType(gem->type);
    if (!Cost().Diamonds(missing * row->diamond).Pay()) return StopRaising();
    return Raise(*gem, {}, true);
  }
  StopRaising();
  ScriptHelp::StartCoroutine({0.2, [] { Tell("Equip_GemLvUpLessItem"); }});
}

/// Only on its page: the window does not close while it goes on.
void CEquipTipsPanel::OnClickAutoUpgradeGem() {
  if (!m_wnd || (!isAutoUpgrade && (showType != Gem || !ChosenGem()))) return;
  isAutoUpgrade = !isAutoUpgrade;
  if (raising) raised = Timer(0);
  Draw();
}

void CEquipTipsPanel::StopRaising() {
  isAutoUpgrade = false;
  Draw();
}

void CEquipTipsPanel::RaiseOn() {
  if (!isAutoUpgrade || raised.Passed() < kBetweenRaises) return;
  if (raising) {
    if (raised.Passed() <= kPatience) return;
    raising.End();
    return StopRaising();
  }
  raised = Timer(0);
  UpgradeGem();
}

/// What has failed has been told with the blessing that it gave.
void CEquipTipsPanel::Raise(const GemRecord& gem, const std::vector<Id>& others, bool isDiamond) {
  Ref place = GetGemPage()[Places + selectGridIndex - 1];
  g_MsgGem.QuestLevelUp(gem.id, others, isDiamond)
      .Then(m_wnd,
            [place](const Json& reply) {
              if (!reply["up"].Bool()) return;
              UIEffect::PlayAt(kRaised, place);
              ScriptHelp::StartCoroutine({0.2, [] { Tell("Equip_GemUpSucess"); }});
            })
      .Else(m_wnd, [this] { StopRaising(); });
}
