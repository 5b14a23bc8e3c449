#include "ui/rune/panelruneresolve.h"

#include "data/constanttemplate.h"
#include "data/datadef.h"
#include "data/gamemessage.h"
#include "logic/herorunebag.h"
#include "network/msgherorune.h"
#include "ui/cost.h"
#include "ui/rune/panelrunelist.h"
#include "ui/rune/runelook.h"

namespace {

enum Control { FirstPlace, EffectPlace = FirstPlace + CPanelRuneResolve::kPlaces };
enum PlaceControl { Filled, Icon, Add, Name = 4, Level };
constexpr int kResolveEffect = 23103147;

void TellNone() { Tell("HeroRune_ResolveNone"); }

}  // namespace

void CPanelRuneResolve::Draw() {
  const std::vector<CHeroRune> runes = g_HeroRuneBag.GetResolveRunes();
  for (std::size_t i = 0; i < places.size(); ++i) {
    auto rune = std::ranges::find(runes, places[i], &CHeroRune::id);
    if (rune == runes.end()) places[i] = 0;
    Ref place = m_wnd[FirstPlace + int(i)];
    place[Filled]->active = places[i] != 0;
    place[Add]->active = places[i] == 0;
    ShowRune(place[Icon], place[Name], place[Level], places[i] ? &*rune : nullptr);
  }
  FindChild(m_wnd, "BtnResolve")->grey = Placed().empty();
}

std::vector<Id> CPanelRuneResolve::Placed() const {
  std::vector<Id> runes(places.begin(), places.end());
  std::erase(runes, 0);
  return runes;
}

void CPanelRuneResolve::OnClickRune(int place) {
  if (!m_wnd || resolving || place < 1 || place > kPlaces) return;
  picking = std::size_t(place - 1);
  if (places[picking] != 0) {
    places[picking] = 0;
    return Draw();
  }
  if (g_HeroRuneBag.GetResolveRunes().empty()) return TellNone();
  g_PanelRuneList.OpenPanel(Placed());
}

void CPanelRuneResolve::SetResolveRune(const std::vector<Id>& chosen) {
  if (!m_wnd || resolving) return;
  auto contains = [](const auto& runes, Id rune) { return std::ranges::find(runes, rune) != runes.end(); };
  std::vector<Id> added;
  for (Id rune : chosen)
    if (!contains(places, rune)) added.push_back(rune);
  if (added.empty() && !chosen.empty()) {
    // Nothing new: the first one moves to the place that was tapped.
    std::ranges::replace(places, chosen[0], 0);
    added = {chosen[0]};
  }
  for (Id& rune : places)
    if (!contains(chosen, rune)) rune = 0;
  auto next = added.begin();
  if (next != added.end()) places[picking] = *next++;
  for (Id& rune : places)
    if (rune == 0 && next != added.end()) rune = *next++;
  Draw();
}

void CPanelRuneResolve::OnClickBatch() {
  if (!m_wnd || resolving) return;
  const std::vector<CHeroRune> runes = g_HeroRuneBag.GetResolveRunes();
  if (runes.empty()) return TellNone();
  for (std::size_t i = 0; i < places.size(); ++i) places[i] = i < runes.size() ? runes[i].id : 0;
  Draw();
}

void CPanelRuneResolve::OnClickResolve() {
  ONCE(resolving);
  const bool isPrecious = std::ranges::any_of(places, [](Id id) {
    const CHeroRune* rune = g_HeroRuneBag.GetRuneByID(id);
    return rune && rune->GetTemplate()->quality >= HeroRuneQuality::Orange;
  });
  if (isPrecious) Ask(GameMessage("HeroRune_ResolveHighQ"), [this] { Resolve(); });
  else Resolve();
}

/// The runes burn first. Nothing can be tapped meanwhile; closing the window puts the fire out.
void CPanelRuneResolve::Resolve() {
  if (!m_wnd || resolving || Placed().empty()) return;
  UIEffect::PlayAt(kResolveEffect, m_wnd[EffectPlace]);
  UIUtility::HoldInput(m_wnd);
  auto ask = resolving.Later([this] {
    // A hero may have put on the last one meanwhile.
    if (const std::vector<Id> runes = Placed(); !runes.empty()) g_MsgHeroRune.CreateRecycle(runes);
  });
  ScriptHelp::StartCoroutine(m_wnd, {ConstantTemplate.MERCENARY_RECEff_Time, [this, ask] {
                                       UIUtility::FreeInput(m_wnd);
                                       ask();
                                     }});
}
