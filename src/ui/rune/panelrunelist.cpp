#include "ui/rune/panelrunelist.h"

#include "logic/herorunebag.h"
#include "ui/lists.h"
#include "ui/rune/panelruneresolve.h"
#include "ui/rune/runelook.h"

namespace {

enum Control { Runes };
enum CellControl { Icon, Name = 2, Level, Tick };

}  // namespace

void CPanelRuneList::OpenPanel(std::vector<Id> runes) {
  ticked = std::move(runes);
  UIUtility::ShowPanel("RuneListPanel");
}

void CPanelRuneList::OnOpen(Ref) { ScrollTo(m_wnd[Runes], 0); }

void CPanelRuneList::Draw() {
  const std::vector<CHeroRune> runes = g_HeroRuneBag.GetResolveRunes();
  std::erase_if(ticked, [&](Id id) {  // the server has taken it, or somebody wears it now
    return std::ranges::find(runes, id, &CHeroRune::id) == runes.end();
  });
  Fill(m_wnd[Runes], runes, [this](Ref cell, const CHeroRune& rune) {
    ShowRune(cell[Icon], cell[Name], cell[Level], &rune);
    cell[Tick]->active = std::ranges::find(ticked, rune.id) != ticked.end();
  });
}

void CPanelRuneList::OnClickRune() {
  auto rune = Tapped<CHeroRune>();
  if (!rune) return;
  if (std::erase(ticked, rune->id) == 0 && std::ssize(ticked) < CPanelRuneResolve::kPlaces)
    ticked.push_back(rune->id);
  Draw();
}

void CPanelRuneList::OnClickConfirm() {
  if (!m_wnd) return;
  g_PanelRuneResolve.SetResolveRune(ticked);
  UIUtility::HidePanel("RuneListPanel");
}
