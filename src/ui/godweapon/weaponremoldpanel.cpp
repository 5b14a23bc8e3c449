#include "ui/godweapon/weaponremoldpanel.h"

#include "data/constanttemplate.h"
#include "data/gamemessage.h"
#include "data/template/warriordeifybaseattrtemplate.h"
#include "data/warriortables.h"
#include "logic/hero.h"
#include "network/msgwarrior.h"
#include "ui/heroup/panelheroup.h"
#include "ui/lists.h"

namespace {

enum Control { Attributes, Materials };
enum RowControl { Attribute, Enhancement, LockMark };

constexpr std::size_t kRows = 3;
constexpr Id kDiamond = 2;

}  // namespace

void CWeaponRemoldPanel::ToOpen(Id hero) {
  curId = hero;
  UIUtility::ShowPanel("WeaponRemoldPanel");
}

void CWeaponRemoldPanel::Draw() {
  const WarriorPtr hero = g_Hero.GetWarrior(curId);
  if (!hero) return;
  PropertyPairs attributes = hero->data.deifyBaseAttr;
  attributes.resize(kRows);
  auto* level = Template::GetNewWarriorEnhanceDeifyTemplate(curId, hero->data.deifyEnhanceLevel);
  Fill(m_wnd[Attributes], attributes, [=, this](Ref row, const std::pair<int, double>& attribute) {
    const auto [type, value] = attribute;
    const int place = row->dataIndex + 1;
    row->call = Format("CWeaponRemoldPanel:OnClickComfireIndex(%d)", place);
    row[LockMark]->active = attLockPos.contains(place);
    row[Attribute]->text = type ? Property::GetDesWithMark(type, value, ": ") : "";
    row[Enhancement]->text =
        type && level ? GameMessage("WarriorWeaponAttAddLabelEWai", value * level->attrRate / 100) : "";
  });
  if (std::optional<Cost> price = Price()) Show(m_wnd[Materials], *price);
}

std::optional<Cost> CWeaponRemoldPanel::Price() const {
  auto& rows = Rows<WarriorDeifyBaseattrTemplate>();
  if (rows.empty()) return {};
  const WarriorDeifyBaseattrTemplate& row = rows.front();
  const std::pair<int, const Items*> prices[] = {{row.lock0Diamond, &row.Reset0Items},
                                                 {row.lock1Diamond, &row.Reset1Items},
                                                 {row.lock2Diamond, &row.Reset2Items}};
  if (attLockPos.size() >= std::size(prices)) return {};
  const auto [diamonds, items] = prices[attLockPos.size()];
  Cost cost;
  if (diamonds > 0) cost.Items({{kDiamond, diamonds, 0}}).Else("DiamondLess");
  return cost.Items(*items);
}

void CWeaponRemoldPanel::OnClickComfireIndex(int row) {
  if (!m_wnd || row < 1 || row > int(kRows)) return;
  const int most = ConstantTemplate.WeaponRemoldLockMaxLimit;
  if (!attLockPos.erase(row)) {
    if (std::ssize(attLockPos) >= most) return Tell("WeaponRemoldLockMaxLimitLabel", most);
    attLockPos.insert(row);
  }
  Draw();
}

void CWeaponRemoldPanel::OnClickComfire() {
  ONCE();  // nobody pays for a second draw before he has seen the first
  const std::optional<Cost> price = Price();
  if (m_wnd && g_Hero.GetWarrior(curId) && price && price->Pay())
    g_PanelHeroUp.TellPower(g_MsgWarrior.CreateAlterMsg(curId, {attLockPos.begin(), attLockPos.end()}))
        .Then([] { Tell("WeaponRemoldSucess"); });
}
