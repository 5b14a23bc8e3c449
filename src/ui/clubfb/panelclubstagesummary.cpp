#include "ui/clubfb/panelclubstagesummary.h"

#include "battle/road.h"
#include "data/gamemessage.h"
#include "data/template/club_stage.h"
#include "logic/clubdungeon.h"
#include "ui/countdown.h"

namespace {

enum Control { Won, Lost, Damage, Coins, Killer, LeaveTime };

}  // namespace

void QORM_ClubStageSummaryPanel::OpenWithData(Json told) {
  summary = told.As<Summary>();
  UIUtility::ShowPanel("ClubStageSummaryPanel");
}

void QORM_ClubStageSummaryPanel::OnOpen(Ref) {
  constexpr double kSeconds = 10;
  auto* boss = CClubDungeon::RowOf(g_ClubDungeon.foughtFloor, g_ClubDungeon.foughtBoss);
  m_wnd[Won]->active = summary.isKill != 0;
  m_wnd[Lost]->active = !summary.isKill;
  m_wnd[Damage]->text = std::to_string(summary.damage);
  m_wnd[Coins]->text = std::to_string(summary.contributeCoin);
  m_wnd[Killer]->text = summary.isKill && boss ? GameMessage("FBKillerInfo", boss->killprize) : "";
  Countdown(m_wnd[LeaveTime], Timer(kSeconds), "WBAutoLeaveFail", TimeLeft::Seconds,
            [this] { OnClickLeave(); });
}

void QORM_ClubStageSummaryPanel::OnClickLeave() { PanelLogic::OnClickClose(m_wnd); }

void QORM_ClubStageSummaryPanel::OnClose() { Road::OnWin(); }
