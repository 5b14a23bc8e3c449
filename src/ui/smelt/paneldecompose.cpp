/*
 * Lets the player choose qualities and has the server smelt the unworn equipment of those. The
 * choice is kept in g_Smelting, so it outlasts the window; Draw and OnCheck copy it to and from
 * the toggles. The wait asking stays on after the request until EndDecompose is called.
 */
#include "ui/smelt/paneldecompose.h"

#include "data/gamemessage.h"
#include "logic/smelting.h"
#include "logic/teamequipbag.h"
#include "network/msgteamequip.h"
#include "ui/smelt/panelrecycle.h"

// The toggles stand at the positions from 0, the lowest quality first.

void CDecomposePanel::Draw() {
  const auto& chosen = g_Smelting.qualities;
  for (std::size_t i = 0; i < chosen.size(); ++i) m_wnd[int(i)]->on = chosen[i];
}

void CDecomposePanel::OnCheck() {
  auto& chosen = g_Smelting.qualities;
  // Without a window there are no toggles to read, and the choice stays as it was.
  for (std::size_t i = 0; i < chosen.size() && m_wnd; ++i) chosen[i] = m_wnd[int(i)]->on;
}

void CDecomposePanel::OnClickAllHaver() {
  g_Smelting.qualities.fill(true);
  Draw();
}

void CDecomposePanel::OnClickSomeRecycle() {
  ONCE(asking);
  std::vector<int> qualities;
  // Qualities count from 1 and toggles from 0: toggles 0 and 2 send the qualities 1 and 3.
  for (std::size_t i = 0; i < g_Smelting.qualities.size(); ++i)
    if (g_Smelting.qualities[i]) qualities.push_back(int(i) + 1);
  if (!m_wnd || qualities.empty()) return;
  // Looks for at least one match in the bag first, so that no request is sent for nothing.
  const bool hasAny = std::ranges::any_of(g_TeamEquipBag.GetBagItems(), [&](const auto& piece) {
    return std::ranges::find(qualities, piece.second.GetQuality()) != qualities.end();
  });
  if (!hasAny) return Tell("DontHaveEquipToRecycle");
  // A refusal brings no rewards, so it must end the wait itself.
  g_MsgTeamEquip.SendQuickDecomposeMsg(qualities)
      .Then(g_BagEquipRecyclePanel.m_wnd, [] { g_BagEquipRecyclePanel.ChooseWeakest(); })
      .Else([this] { EndDecompose(); });
  asking.Hold();  // its rewards may come after the answer
  OnClickClose();
}
