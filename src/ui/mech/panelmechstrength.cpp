#include "ui/mech/panelmechstrength.h"

#include <algorithm>

#include "data/gamemessage.h"
#include "logic/hero.h"
#include "logic/treasuremgr.h"
#include "logic/warriorbag.h"
#include "network/msgmech.h"
#include "ui/heropanel/panelherorelivelist.h"
#include "ui/itemcard.h"
#include "ui/mech/mechlook.h"
#include "ui/mech/panelmechcombine.h"
#include "ui/stepup.h"

namespace {

enum Control {
  Places = 7,
  Bar = Places + CMechStrengthPanel::kPlaces,
  Projected,
  Experience,
  Gold,
  LevelMissing,
  BtnExpand,
  BtnAutoAdd,
  BtnStrength,
  Price
};

constexpr int kFeedEffect = 23103166, kStrengthEffect = 23103167;

}  // namespace

void CMechStrengthPanel::OnOpen(Ref wnd) {
  EquipsItem = {};
  MechWindow::OnOpen(wnd);
}

std::vector<Id> CMechStrengthPanel::Placed() const {
  std::vector<Id> mechs(EquipsItem.begin(), EquipsItem.end());
  std::erase(mechs, 0);
  return mechs;
}

/// A point of experience costs a piece of gold.
Cost CMechStrengthPanel::StrengthCost(const TreasurestrengTemplate& next) const {
  return Cost()
      .Rule([this] { return !Placed().empty(); }, "MechEncNoneItemZero")
      .Level(next.level)
      .Else("MechEncNoneItemWarriorLvLimit")
      .Gold(gain);
}

void CMechStrengthPanel::ShowPlaces() {
  // What is worn now, or gone, feeds nobody.
  const std::vector<CTreasure> materials = g_Treasure.GetNormalTreasure(entry);
  std::map<Id, std::int64_t> left;
  for (const CTreasure& mech : materials) ++left[mech.entry];
  gain = 0;
  for (int place = 0; place < kPlaces; ++place) {
    Id& id = EquipsItem[std::size_t(place)];
    if (left[id]-- <= 0) id = 0;
    Ref card = m_wnd[Places + place];
    const CTreasure* mech = g_Treasure.GetTreasureById(id);
    if (!mech) {
      ItemCard::SetEmpty(card);
      continue;
    }
    ItemCard::SetTreasure(card, *mech);
    for (int label : {ItemCard::Level, ItemCard::Count}) card[label]->text = "";
    gain += mech->GetTemplate()->exp;
  }
}

void CMechStrengthPanel::ShowLevels(const CTreasure& mech) {
  ShowPlaces();
  auto *now = mech.GetStrengthRow(mech.enhanceLv), *next = mech.GetNextStrength();
  StepUp step;
  if (next)
    step.now = GameMessage("MechEncLvLabelsAnother", mech.enhanceLv),
    step.next = GameMessage("MechEncLvLabelsAnother", next->baslv);
  else step.now = GameMessage("MechEncLvMaxLabels", mech.enhanceLv, mech.GetMaxEncLv());
  for (std::size_t i = 0; now && i < now->attr.size(); ++i)
    step.lines.push_back({now->attr[i].first, MechLook::Gain(now->attr[i]),
                          next && i < next->attr.size() ? MechLook::Gain(next->attr[i]) : ""});
  Show(m_wnd[Step], step);

  const std::int64_t begin = now ? now->exp : 0, needed = next ? next->exp - begin : begin;
  const std::int64_t held = next ? mech.exp - begin : begin;
  const std::int64_t added = next ? gain : 0;  // the places stay filled when the arrows lead to a full one
  auto part = [needed](std::int64_t exp) { return needed > 0 ? Share(exp, needed) : 1; };
  m_wnd[Bar]->value = part(held);
  m_wnd[Projected]->value = part(held + added);
  m_wnd[Experience]->text = std::to_string(held + added) + "/" + std::to_string(needed);

  const bool isAllowed = next && g_Hero.GetLevel() >= next->level;
  m_wnd[Price]->active = isAllowed && gain > 0;
  Show(m_wnd[Gold], isAllowed && gain > 0 ? Cost().Gold(gain) : Cost());
  m_wnd[LevelMissing]->text =
      next && !isAllowed ? GameMessage("MechEncNoneItemWarriorLvLimitLabel", next->level) : "";
  for (int button : {BtnExpand, BtnAutoAdd, BtnStrength}) m_wnd[button]->active = next != nullptr;
}

const TreasurestrengTemplate* CMechStrengthPanel::Next() const {
  return Mech() && !raising && !isPlaying ? Mech()->GetNextStrength() : nullptr;
}

void CMechStrengthPanel::OnClickMatralIndex(int place) {
  if (!Next() || place < 1 || place > kPlaces) return;
  Id& mech = EquipsItem[std::size_t(place - 1)];
  if (std::exchange(mech, 0)) return Draw();
  g_HeroReliveListPanel.OnOpenTreasure(entry, Placed(),
                                       [this](const std::vector<Id>& chosen) { OnDesListReturn(chosen); });
}

void CMechStrengthPanel::OnDesListReturn(const std::vector<Id>& chosen) {
  if (!Next()) return;
  EquipsItem = {};
  for (std::size_t i = 0; i < std::min(chosen.size(), EquipsItem.size()); ++i) EquipsItem[i] = chosen[i];
  Draw();
}

void CMechStrengthPanel::OnClickAutoAdd() {
  if (!Next()) return;
  std::vector<CTreasure> materials = g_Treasure.GetNormalTreasure(entry);
  const bool hasAny = !materials.empty();
  std::erase_if(materials,
                [](const CTreasure& mech) { return !mech.IsExpMech() && mech.GetQuality() >= kPrecious; });
  if (materials.empty()) return Tell(hasAny ? "MechEncNoneItemQuality" : "MechEncNoneItem");
  if (std::ssize(materials) > kPlaces) materials.resize(kPlaces);
  std::ranges::stable_sort(materials, {}, &CTreasure::GetQuality);
  std::vector<Id> chosen;
  for (const CTreasure& mech : materials) chosen.push_back(mech.entry);
  OnDesListReturn(chosen);
}

void CMechStrengthPanel::OnClickMechExpand() { g_MechCombinePanel.ToOpen(); }

void CMechStrengthPanel::OnClickEnc() {
  ONCE(raising);
  auto* next = Next();
  if (!next || !StrengthCost(*next).Pay()) return;
  Request& request = g_MsgMech.CreateTreatureEnchanceMsg(Placed(), entry);
  request.Then(m_wnd, [fed = entry, before = Mech()->exp] {
    const CTreasure* mech = g_Treasure.GetTreasureById(fed);
    if (mech && mech->exp > before) Tell("EquipAdvance_ExpReward", mech->exp - before);
  });
  // The places still show what the mech has just been fed with.
  auto effect = [this] {
    for (int place = 0; place < kPlaces; ++place)
      if (EquipsItem[std::size_t(place)]) UIEffect::PlayAt(kFeedEffect, m_wnd[Places + place]);
    UIEffect::PlayAt(kStrengthEffect, Look());
  };
  ShowResult(request, effect, [this] { EquipsItem = {}; });
}
