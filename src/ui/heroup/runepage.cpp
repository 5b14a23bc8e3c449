// The hero's runes: the fifth tab of the window that raises him.
#include "data/gamemessage.h"
#include "data/uihelper.h"
#include "logic/herorunebag.h"
#include "logic/runeslots.h"
#include "network/msgherorune.h"
#include "ui/heroup/panelheroup.h"
#include "ui/lists.h"
#include "ui/rune/panelrunestrength.h"
#include "ui/rune/panelrunetips.h"
#include "ui/rune/runelook.h"
#include "ui/tips/paneltips.h"

namespace {

enum PageControl {
  FirstSlot, Runes = FirstSlot + RuneSlots::kCount, Capacity, EquipDot, Level, Power, HeroName
};
enum SlotControl { SlotIcon, SlotName, UpMark, SlotLevel, AddMark = 5, LockMark };
enum CellControl { CellIcon, CellName, CellLevel, CellLock };

constexpr std::size_t kFewestCells = 15, kColumns = 5;
constexpr Id kRuneBox = 1003;  // tells where runes come from

void DrawSlot(Ref slot, const Warrior& hero, int place) {
  const bool isOpen = RuneSlots::IsOpen(hero, place);
  const Id worn = isOpen ? RuneSlots::WornIn(hero, place) : 0;
  const CHeroRune* rune = g_HeroRuneBag.GetRuneByID(worn);
  ShowRune(slot[SlotIcon], slot[SlotName], slot[SlotLevel], rune);
  slot[UpMark]->active = rune && CPanelRuneStrength::CanStrengthen(*rune);
  slot[AddMark]->active = isOpen && worn == 0;
  slot[LockMark]->active = !isOpen;
}

}  // namespace

void CPanelHeroUp::DrawRunes(Ref page) {
  page->active = true;
  for (int place = 1; place <= RuneSlots::kCount; ++place)
    DrawSlot(page[FirstSlot + place - 1], *roleCard, place);

  std::vector<CHeroRune> runes = g_HeroRuneBag.GetNotWearRunes();
  const int count = int(runes.size());
  // Empty frames fill the last row.
  runes.resize(std::max(kFewestCells, (runes.size() + kColumns - 1) / kColumns * kColumns));
  Fill(page[Runes], runes, [](Ref cell, const CHeroRune& rune) {
    ShowRune(cell[CellIcon], cell[CellName], cell[CellLevel], rune.id ? &rune : nullptr);
    cell[CellLock]->active = rune.lock == 1;
  });
  page[Capacity]->text = GameMessage(count > CHeroRuneBag::BagSize ? "HeroRune_BagFull" : "HeroRune_BagCount",
                                     count, CHeroRuneBag::BagSize);
  page[EquipDot]->active = roleCard->IsRuneToWear();
  page[HeroName]->text = roleCard->GetName();
  page[HeroName]->color = UIHelper::GetWarriorTopColor(roleCard->GetQuality());
  page[Level]->text = "Lv." + std::to_string(roleCard->GetLevel());
  page[Power]->text = GameMessage("HeroFightPower", roleCard->GetBattleWithHeroTemp());
}

void CPanelHeroUp::FreshRuneMode(bool fromTop) {
  FreshFightInc();
  if (fromTop) ScrollTo(FindChild(m_wnd, "Runes"), 0);
}

void CPanelHeroUp::ClickWearRuneItem(int place) {
  if (!roleCard || place < 1 || place > RuneSlots::kCount) return;
  if (!RuneSlots::IsOpen(*roleCard, place))
    return MessageBoxPanel::ShowMessage(GameMessage("HeroRune_WearGridLock", RuneSlots::OpenLevel(place)));
  g_PanelRuneTips.OpenPanel(RuneSlots::WornIn(*roleCard, place), roleEntry);
}

void CPanelHeroUp::ClickBagItem() {
  if (auto rune = Tapped<CHeroRune>(); rune && roleCard) g_PanelRuneTips.OpenPanel(rune->id, roleEntry);
}

void CPanelHeroUp::ClickOneKeyEquip() {
  ONCE(changingRunes);
  if (!roleCard) return;
  if (std::vector<Id> runes = RuneSlots::FillEmpty(*roleCard); !runes.empty())
    g_MsgHeroRune.CreateAutoWear(roleEntry, runes);
}

void CPanelHeroUp::ClickOneKeyDown() {
  ONCE(changingRunes);
  constexpr Id kAll = 0;
  if (roleCard && RuneSlots::WearsAny(*roleCard)) g_MsgHeroRune.CreateRemove(roleEntry, {kAll});
}

void CPanelHeroUp::ClickDecompose() { UIUtility::ShowPanel("RuneResolvePanel"); }

void CPanelHeroUp::ClickGetRune() { ShowTips("Missing", kRuneBox, 0); }
