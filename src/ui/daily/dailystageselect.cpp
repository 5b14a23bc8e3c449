#include "ui/daily/dailystageselect.h"

#include "data/gamemessage.h"
#include "data/template/stageactivitytemplate.h"
#include "data/template/stagetemplate.h"
#include "logic/dailyactivity.h"
#include "logic/hero.h"
#include "network/msgstage.h"
#include "network/wait.h"
#include "ui/itemcard.h"
#include "ui/lists.h"

namespace {

enum RowControl { Name, Drops, BtnFight = 3, Condition };

using Entry = std::pair<int, int>;  // stage and the player level for it

/// Why the player can't fight there yet; "" when he can.
std::string Missing(const Entry& entry) {
  const auto* stage = Find<StageTemplate>(entry.first);
  if (g_Hero.GetLevel() < entry.second) return GameMessage("DailyStageLevelLimit", entry.second);
  return stage && !g_DailyActivity.IsDailyStagePass(stage->needStageEntries)
             ? GameMessage("DailyStageLastPass")
             : "";
}

void ShowStage(Ref row, const Entry& entry) {
  const auto* stage = Find<StageTemplate>(entry.first);
  row[Name]->text = stage ? stage->title : "";
  ItemCard::ShowItems(row[Drops], stage ? stage->dropEntries : Items());
  const std::string missing = Missing(entry);
  row[BtnFight]->active = stage && missing.empty();
  row[Condition]->active = !missing.empty();
  row[Condition]->text = missing;
}

}  // namespace

void CDailyStageSelect::OpenPanel(int wanted) {
  kind = wanted;
  if (g_DailyActivity.IsDailyStageOpen(kind)) UIUtility::ShowPanel("DailyDifficultyPanel");
}

void CDailyStageSelect::OnKindsChanged() {
  if (m_wnd && !g_DailyActivity.IsDailyStageOpen(kind)) OnClickClose();
}

/// The hardest stage that he can fight comes first.
void CDailyStageSelect::OnOpen(Ref) {
  Draw();
  ScrollTo(m_wnd[0], g_DailyActivity.CalculateHighestStage(kind) - 1);
}

void CDailyStageSelect::Draw() {
  if (const auto* row = FindBy<&StageActivityTemplate::type>(kind))
    Fill(m_wnd[0], row->stageEntries, ShowStage);
}

void CDailyStageSelect::OnClickChallenge() {
  ONCE();
  if (auto entry = Tapped<Entry>(); entry && Missing(*entry).empty())
    g_MsgStage.QueryDailyStage(entry->first);
}
