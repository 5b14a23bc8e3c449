#include "ui/fixsoul/panelfixsoul.h"

#include "data/constanttemplate.h"
#include "data/gamemessage.h"
#include "data/shoptables.h"
#include "data/template/viptemplate.h"
#include "data/warriortables.h"
#include "logic/fixsoul.h"
#include "logic/hero.h"
#include "network/msgfixsoul.h"
#include "ui/charge/panelmsgboxcharge.h"
#include "ui/cost.h"
#include "ui/equip/equipslot.h"
#include "ui/fixsoul/panelfixsoulcard.h"
#include "ui/levelup/panelfightinc.h"
#include "ui/lists.h"
#include "ui/models.h"
#include "ui/tips/panelrewardtips.h"

namespace {

enum Control { FirstSlot, Box = 4, HeroInfo, Totals, Perfect, Finished, Unfinished, Free, Price, PriceLine };
enum SlotControl { Background, Icon, Border, Attribute, PerfectMark, RemoveMark };
enum TotalControl { TotalName, TotalValue };

constexpr int kSlots = 4, kPour = 1;  // the movements while souls are poured

int FreshPrice() {
  return Template::GetDiamondCost(Diamond_Cast_Type::FixsoulFreeFresh, std::int64_t(g_Fixsoul.flush) + 1);
}

Cost FreshCost() {
  constexpr int kRight = VipRightsTypes::FixSoulFresh;
  return Cost()
      .Rule([] { return VipTemplate::CanFunc(g_Hero.viplv, kRight); })
      .Else([] {
        g_PanelMsgBoxCharge.OpenCutom(CPanelMsgBoxCharge::FixsoulVip, VipTemplate::GetOpenLevel(kRight));
      })
      .Diamonds(FreshPrice());
}

void DrawSlot(Ref cell, const CFixsoul::Slot& slot, Id hero) {
  const int card = hero ? Template::GetWarriorNewTypeId(hero) : slot.card;
  EquipSlotLook::ShowPicture(cell[Icon], cell[Border], cell[Background], card);
  const auto [type, value] = slot.attr;
  cell[Attribute]->text = Property::GetPropertyName(type) + "\n+" + Property::GetValueTextMethod(type, value);
  cell[Icon]->grey = hero == 0;
  cell[PerfectMark]->active = hero != 0 && card == slot.card;
  cell[RemoveMark]->active = hero != 0;
}

/// What the heroes who lie in the slots give.
std::vector<std::string> Gains() {
  const CFixsoul::Set set = g_Fixsoul.Offered();
  std::vector<std::string> gains;
  for (const CFixsoul::Slot& slot : set.slots)
    gains.push_back(Property::GetPlusDes(slot.attr.first, slot.attr.second));
  if (g_Fixsoul.IsPerfect()) {
    gains.push_back(GameMessage("AnAdditional"));
    gains.push_back(Property::GetPlusDes(set.extraattr.first, set.extraattr.second));
  }
  return gains;
}

}  // namespace

void CPanelFixsoul::Draw() {
  if (isPouring) return;
  PlayerLook look = PlayerLook::Mine();
  look.wing = 0;
  look.hasWeapon = g_Hero.profession == 1;
  ShowModel(m_wnd[Box], look);
  const int price = FreshPrice();
  m_wnd[Free]->active = price == 0;
  m_wnd[PriceLine]->active = price > 0;
  Show(m_wnd[Price], Cost().Diamonds(price));

  g_Fixsoul.RemoveUnfit();
  const CFixsoul::Set set = g_Fixsoul.Offered();
  for (int i = 0; i < kSlots; ++i) {
    const bool isUsed = i < std::ssize(set.slots);
    m_wnd[FirstSlot + i]->active = isUsed;
    if (isUsed) DrawSlot(m_wnd[FirstSlot + i], set.slots[i], g_Fixsoul.heroes[i]);
  }
  const bool isPerfect = g_Fixsoul.IsPerfect(), isOffered = !set.slots.empty();
  for (int part : {Totals, Perfect}) m_wnd[part]->active = isOffered;
  m_wnd[Finished]->active = isOffered && isPerfect;
  m_wnd[Unfinished]->active = isOffered && !isPerfect;
  if (!isOffered) return;
  Fill(m_wnd[Totals], ConstantTemplate.FixsoulPropertyArray, [](Ref cell, int type) {
    cell[TotalName]->text = Property::GetPropertyName(type) + ": ";
    cell[TotalValue]->text = g_Fixsoul.GetProperty().GetValueText(type);
  });
  const auto [type, value] = set.extraattr;
  m_wnd[Perfect]->text = GameMessage("FixsoulPerfect", Property::GetPropertyName(type),
                                     Property::GetValueTextMethod(type, value));
}

void CPanelFixsoul::OnClickItem(int slot) {
  const CFixsoul::Set set = g_Fixsoul.Offered();
  if (!m_wnd || asking || isPouring || slot < 1 || slot > std::ssize(set.slots)) return;
  Id& placed = g_Fixsoul.heroes[slot - 1];
  if (placed) {
    placed = 0;
    Draw();
    return Tell("FixSoulHasUnload");
  }
  if (g_Fixsoul.GetFreeWarriors().empty()) return Tell("FixsoulLessWarrior");
  g_FixsoulCardPanel.OnOpenById(slot, set.slots[slot - 1].card);
}

void CPanelFixsoul::Place(int slot, Id hero) {
  if (asking || isPouring || slot < 1 || slot > std::ssize(g_Fixsoul.Offered().slots)) return;
  g_Fixsoul.heroes[slot - 1] = hero;
  DrawWindows();
}

void CPanelFixsoul::OnClickChoose() {
  if (g_Fixsoul.asksQualities) UIUtility::ShowPanel("FixsoulChoosePanel");
  else OnClickConfirm();
}

void CPanelFixsoul::OnClickConfirm() {
  constexpr int kLowest = 2;  // the quality that the first choice stands for
  const CFixsoul::Set set = g_Fixsoul.Offered();
  const auto& chosen = g_Fixsoul.qualities;
  if (!m_wnd || asking || isPouring || g_Fixsoul.IsFull(set)) return;
  if (std::ranges::find(chosen, true) == chosen.end()) return;
  Warriors heroes = g_Fixsoul.GetFreeWarriors();
  std::erase_if(heroes, [&](const WarriorPtr& hero) {
    const int choice = hero->GetQuality() - kLowest;
    return choice < 0 || choice >= std::ssize(chosen) || !chosen[choice];
  });
  if (heroes.empty()) return Tell("FixsoulLessWarrior");
  g_Fixsoul.Fill(set, std::move(heroes));
  Draw();
}

void CPanelFixsoul::OnClickFresh() {
  ONCE(asking);
  if (!isPouring && FreshCost().Pay()) g_MsgFixsoul.HeroFixsouFresh();
}

void CPanelFixsoul::OnClickFixsoul() {
  ONCE(asking);
  const CFixsoul::Set set = g_Fixsoul.Offered();
  if (!m_wnd || isPouring || set.slots.empty()) return;
  if (!g_Fixsoul.IsFull(set)) return Tell("FixsoulConditonLess");
  auto tellGains = [gains = Gains()] { TellInTurn(gains); };
  TellPowerChange(g_MsgFixsoul.RequestWarriorFixsoul(g_Fixsoul.heroes)).Then(tellGains).Then(m_wnd, [this] {
    Pour();
  });
}

/// The set that has been poured shows until its effect is over.
void CPanelFixsoul::Pour() {
  isPouring = true;
  ScriptHelp::StartCoroutine(m_wnd, {1.0,
                                     [this] {
                                       UIUtility::HoldInput(m_wnd);
                                       m_wnd[HeroInfo]->PlayTweens(kPour);
                                     },
                                     0.1,
                                     [this] {
                                       isPouring = false;
                                       Draw();
                                     },
                                     1.0,
                                     [this] {
                                       m_wnd[HeroInfo]->PlayTweens(kPour, true);
                                       UIUtility::FreeInput(m_wnd);
                                     }});
}
