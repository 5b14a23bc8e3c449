#include "ui/expedition/panelexpedraid.h"

#include "data/constanttemplate.h"
#include "data/gamemessage.h"
#include "logic/expedition.h"
#include "ui/itemcard.h"
#include "ui/lists.h"

namespace {

enum Control { Tip, BoxCount, BtnComplete = 3, BtnBoxes, Gates = 6 };
enum RowControl { Gate, Normal = 2, FoundBox, Extra };

/// Gates in their order.
std::vector<int> Raided(std::size_t most) {
  std::vector<int> gates;
  for (const auto& [gate, prize] : g_ExpeditionMgr.raidPrizes)
    if (gates.size() < most) gates.push_back(gate);
  return gates;
}

bool HasBox(int gate) { return !g_ExpeditionMgr.raidPrizes[gate].extra.empty(); }

void ShowPrize(Ref row, int gate) {
  const auto& prize = g_ExpeditionMgr.raidPrizes[gate];
  row[Gate]->text = GameMessage("ExpeditionRaid_ReportTip", gate);
  ItemCard::ShowItems(row[Normal], prize.normal);
  row[FoundBox]->active = row[Extra]->active = HasBox(gate);
  ItemCard::ShowItems(row[Extra], prize.extra);
}

}  // namespace

void CPanelExpedRaid::OnOpen(Ref) {
  shown = 0;
  m_wnd[Tip]->text =
      GameMessage("ExpeditionRaid_Tip", g_ExpeditionMgr.GetHighestStarGates(), g_ExpeditionMgr.GetRaidStep());
  m_wnd[BoxCount]->text = GameMessage("FindExpedTreasureCountLabels", 0);
  m_wnd[BtnComplete]->active = g_ExpeditionMgr.raidBoxes.empty();
  m_wnd[BtnBoxes]->active = !g_ExpeditionMgr.raidBoxes.empty();
  Fill(m_wnd[Gates], Raided(shown), ShowPrize);
  ScriptHelp::StopAllCoroutines(m_wnd);
  Go();
}

/// Each gate comes by itself, as long as there are more.
void CPanelExpedRaid::Go() {
  isRunning = shown < g_ExpeditionMgr.raidPrizes.size();
  if (!isRunning) return;
  const double rest = ConstantTemplate.EXP_RAID_SINGLE_TIME + ConstantTemplate.EXP_RAID_REST_TIME;
  ScriptHelp::StartCoroutine(
      m_wnd, {ConstantTemplate.EXP_RAID_ALL_TIME, [this] { ShowNext(); }, rest, [this] { Go(); }});
}

void CPanelExpedRaid::ShowNext() {
  const std::vector<int> gates = Raided(++shown);
  Fill(m_wnd[Gates], gates, ShowPrize);
  ScrollToNewest(m_wnd[Gates]);
  m_wnd[BoxCount]->text = GameMessage("FindExpedTreasureCountLabels", std::ranges::count_if(gates, HasBox));
}

void CPanelExpedRaid::OnClickClose() {
  if (!isRunning) Window::OnClickClose();
}

void CPanelExpedRaid::OnClickOpenBoxs() {
  if (!m_wnd || isRunning) return;
  OnClickClose();
  UIUtility::ShowPanel("ExpeditionRaidBoxPanel");
}
