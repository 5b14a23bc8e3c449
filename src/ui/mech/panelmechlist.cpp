#include "ui/mech/panelmechlist.h"

#include "data/gamemessage.h"
#include "data/uihelper.h"
#include "logic/hero.h"
#include "logic/treasuremgr.h"
#include "network/msgmech.h"
#include "ui/cost.h"
#include "ui/heroup/panelheroup.h"
#include "ui/itemcard.h"
#include "ui/levelup/panelfightinc.h"
#include "ui/lists.h"
#include "ui/mech/mechlook.h"
#include "ui/mech/panelmechinfo.h"

namespace {

enum Control { List };
enum RowControl { Card, Name, Power, Strength, Refining, Wearer, FateMark, EquippedMark, BtnEquip };

/// Nobody, too, wears 0.
Id WornBy(Id hero) {
  const WarriorPtr wearer = g_Hero.GetWarrior(hero);
  return wearer ? wearer->data.cimelia : 0;
}

std::int64_t PowerOf(Id mech) {
  const CTreasure* own = g_Treasure.GetTreasureById(mech);
  return own ? std::int64_t(own->GetBattle()) : 0;
}

void ShowMech(Ref row, const CTreasure& mech, const Warrior& hero) {
  constexpr const char* kMark = "  +";
  const bool isHis = mech.entry == hero.data.cimelia;
  ItemCard::SetTreasure(row[Card], mech);
  row[Card][ItemCard::Name]->text = "";  // it stands beside
  row[Name]->text = mech.GetColorName();
  row[Power]->text = GameMessage("rankFightPower", mech.GetBattle());
  row[Strength]->text = GameMessage("MechEncLvLabelsAnother", mech.enhanceLv) + "\n" +
                        MechLook::Gains(mech.GetStrengthRow(mech.enhanceLv), kMark);
  row[Refining]->text = GameMessage("MechFineLvLabelsAnother", mech.refineLv) + "\n" +
                        MechLook::Raises(mech.GetRefineRow(mech.refineLv), kMark);
  row[Wearer]->text = "";
  if (const WarriorPtr wearer = g_Hero.GetWarrior(mech.inWarrior))
    row[Wearer]->text = GameMessage("MechEncNameLabels", UIHelper::GetQualityColorEx(wearer->GetQuality()),
                                    wearer->GetReallyName());
  row[FateMark]->active = mech.IsWarriorTogethen(hero.GetTypeID());
  row[EquippedMark]->active = isHis;
  row[BtnEquip]->active = !isHis;
}

}  // namespace

void CPanelMechList::ToOpen() {
  if (!g_PanelHeroUp.roleCard) return;
  heroId = g_PanelHeroUp.roleCard->GetID();
  UIUtility::ShowPanel("MechListPanel");
}

void CPanelMechList::OnOpen(Ref) { ScrollTo(m_wnd[List], 0); }

void CPanelMechList::Draw() {
  const WarriorPtr hero = g_Hero.GetWarrior(heroId);
  if (!hero) return;
  std::vector<CTreasure> mechs;
  for (const auto& [entry, mech] : g_Treasure.GetAll())
    if (!mech.IsExpMech()) mechs.push_back(mech);
  // His own comes first, then the best.
  std::ranges::stable_sort(mechs, std::greater{}, [&](const CTreasure& mech) {
    return std::pair(mech.entry == hero->data.cimelia, mech.GetQuality());
  });
  Fill(m_wnd[List], mechs, [hero](Ref row, const CTreasure& mech) { ShowMech(row, mech, *hero); });
}

void CPanelMechList::OnClickEquip() {
  ONCE(changing);
  auto mech = Tapped<CTreasure>();
  if (!mech || mech->entry == WornBy(heroId)) return;
  const std::string wearer = mech->inWarrior == heroId ? "" : mech->GetWearerName();
  if (wearer.empty()) return Equip(mech->entry);
  AskInDialog(GameMessage("MechChangeHasLimitLabel", mech->GetColorName(), wearer),
              [this, entry = mech->entry] { Equip(entry); });
}

/// What he wears is asked for now: he may wear another one than when the list was opened.
void CPanelMechList::Equip(Id mech) {
  if (!m_wnd || changing) return;
  const Id worn = WornBy(heroId);
  g_MsgMech.RequestChangeMech(mech, heroId, worn).Then(m_wnd, [this, before = PowerOf(worn), mech] {
    GLShowFightInc(before, PowerOf(mech));
    OnClickClose();
  });
}

void CPanelMechList::OnClickEquipInfo() {
  if (auto mech = Tapped<CTreasure>()) g_PanelMechInfo.ToOpen(mech->entry, true);
}
