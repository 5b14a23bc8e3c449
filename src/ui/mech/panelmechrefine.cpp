#include "ui/mech/panelmechrefine.h"

#include "data/constanttemplate.h"
#include "data/gamemessage.h"
#include "logic/treasuremgr.h"
#include "network/msgmech.h"
#include "ui/mech/mechlook.h"
#include "ui/stepup.h"
#include "ui/tips/paneltips.h"

namespace {

enum Control { Materials = 7, Gold, StrengthMissing, BtnRefine, Price };

constexpr int kRefineEffect = 23103168;

Cost RefineCost(const CTreasure& mech, const TreasurerefineTemplate& next) {
  Cost cost;
  cost.Gold(next.glod);
  for (const Item& item : next.item) {
    cost.Items({item}).Else("ItemLess");
    if (ConstantTemplate.IsHeroTreasureID(item.id))  // other ones like it
      cost.Held([kind = item.id, entry = mech.entry] { return g_Treasure.GetEuqipCount(kind, entry); });
  }
  return cost.Rule([level = mech.enhanceLv, &next] { return level >= next.level; }).Else([&next] {
    Tell("MechFineNoneItemWarriorLvLimit", next.level);
  });
}

}  // namespace

void CMechRefinePanel::ShowLevels(const CTreasure& mech) {
  auto *now = mech.GetRefineRow(mech.refineLv), *next = mech.GetNextRefine();
  StepUp step;
  if (next)
    step.now = GameMessage("MechFineLvLabelsAnother", mech.refineLv),
    step.next = GameMessage("MechFineLvLabelsAnother", next->baslv);
  else step.now = GameMessage("MechEncLvMaxLabels", mech.refineLv, mech.GetMaxFineLv());
  for (std::size_t i = 0; now && i < now->attr.size(); ++i)
    step.lines.push_back({now->attr[i].first, MechLook::Raise(now->attr[i]),
                          next && i < next->attr.size() ? MechLook::Raise(next->attr[i]) : ""});
  Show(m_wnd[Step], step);

  const bool isStrong = next && mech.enhanceLv >= next->level;
  Show(m_wnd[Materials], next ? RefineCost(mech, *next) : Cost(), CostColors::RedGreen);
  m_wnd[Price]->active = isStrong;
  Show(m_wnd[Gold], isStrong ? Cost().Gold(next->glod) : Cost());
  m_wnd[StrengthMissing]->text =
      next && !isStrong ? GameMessage("MechEncNoneItemWarriorLvLimitLabelFine", next->level) : "";
  m_wnd[BtnRefine]->active = next != nullptr;
}

void CMechRefinePanel::OnClickMatralIndex(int place) {
  auto* next = Mech() ? Mech()->GetNextRefine() : nullptr;
  if (!next || place < 1 || place > std::ssize(next->item)) return;
  const Item& material = next->item[std::size_t(place - 1)];
  ShowTips("Missing", material.id, material.count);
}

void CMechRefinePanel::OnClickBtnRefine() {
  ONCE(raising);
  auto* next = Mech() ? Mech()->GetNextRefine() : nullptr;
  if (next && RefineCost(*Mech(), *next).Pay())
    ShowResult(g_MsgMech.CreateTreatureFineMsg(entry), [this] { UIEffect::PlayAt(kRefineEffect, Look()); });
}
