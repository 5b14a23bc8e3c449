#include "ui/arena/panelarena.h"

#include <cmath>

#include "data/constanttemplate.h"
#include "data/gamemessage.h"
#include "logic/hero.h"
#include "logic/pvpplayers.h"
#include "network/msgarena.h"
#include "ui/arena/panelarenaredpacket.h"
#include "ui/buymore/panelstaminacomfirm.h"
#include "ui/cost.h"
#include "ui/countdown.h"
#include "ui/lists.h"
#include "ui/main/destinations.h"
#include "ui/playercard.h"

namespace {

const Destination kWay("Arena", {FromLevel(ConstantTemplate.AthleticsPanelLock)},
                       [] { g_ArenaPanel.Enter(); });

enum Control { Rank, Power, Left, Cooldown, RedPackets, Others, Opponents };
constexpr int kRankOfRow = 5;
constexpr double kOthersPause = 5;

void DrawOpponent(Ref row, const ArenaOpponentRecord& player) {
  // The tutorial looks for them by these names.
  row->name = "PlayerList(Clone)" + std::to_string(row->dataIndex + 1);
  PlayerCard{.icon = player.warriorid, .name = player.name, .level = player.level, .power = player.fighting}
      .Show(row);
  row[kRankOfRow]->text = GameMessage("RankFormat", player.rank);
}

}  // namespace

void CArenaPanel::Enter() {
  g_MsgArena.QueryTargetMsg().ThenShow([] { UIUtility::ShowPanel("ArenaPanel"); });
}

void CArenaPanel::OnOpen(Ref) { othersAgain = {}; }

void CArenaPanel::Draw() {
  constexpr int kFightsADay = 5;
  m_wnd[Rank]->text = std::to_string(g_Arena.rank);
  m_wnd[Power]->text = std::to_string(std::int64_t(g_Hero.GeMainBattle()));
  m_wnd[Left]->text = Format("%d/%d", g_Arena.arenaLeftCnt, kFightsADay);
  Fill(m_wnd[Opponents], g_Arena.arenaTarget, DrawOpponent);
  SecondUpdate(0);
}

void CArenaPanel::SecondUpdate(double) {
  m_wnd[Cooldown]->active = g_Arena.MustWait();
  m_wnd[Cooldown]->text = TimeLeft::Hours.Text(g_Arena.GetArenaCd(), "Time_H_MM_SS2");
  m_wnd[RedPackets]->active = g_Arena.yesterdayRank > 0 && !g_ArenaRedPacketPanel.IsHandingOut();
}

void CArenaPanel::OnBattleClick() {
  ONCE();
  auto opponent = Tapped<ArenaOpponentRecord>();
  if (!opponent) return;
  if (g_Arena.MustWait())
    return AskInDialog(GameMessage("Arena_TimeCD"), [] {
      // It may have ended while he thought about it.
      if (g_Arena.MustWait() && Cost().Diamonds(ConstantTemplate.ArenaClearCD).Pay())
        g_MsgArena.SendClearCDMsg();
    });
  if (g_Arena.arenaLeftCnt <= 0) return g_PanelStaminaComfirm.Open(CPanelStaminaComfirm::Arena);
  g_MsgArena.QueryTargetDetailMsg(opponent->user_id, opponent->rank)
      .ThenShow(m_wnd, [opponent = *opponent](const Json& reply) {
        // The answer may tell nothing but his team.
        g_Arena.enemyArena = {.user_id = opponent.user_id,
                              .rank = opponent.rank,
                              .name = opponent.name,
                              .fighting = opponent.fighting};
        g_Arena.SetEnemyArenaData(reply);
        g_PvpPlayers = {{{g_Hero.icon, g_Hero.GetName(), std::int64_t(g_Hero.GeMainBattle())},
                         {opponent.warriorid, opponent.name, opponent.fighting}}};
        UIUtility::ShowPanel("ArenaFightInfoPanel");
      });
}

void CArenaPanel::OnRefreshPlayerClick() {
  ONCE();
  g_MsgArena.QueryTargetMsg();
  othersAgain = Timer(kOthersPause);
  Update(0);
}

void CArenaPanel::Update(double) {
  Ref button = m_wnd[Others];
  button->enabled = othersAgain.IsOver();
  button->text = othersAgain.IsOver()
                     ? GameMessage("ArenaTarget_Btn")
                     : TimeLeft::Hours.Text(std::ceil(othersAgain.Left() - 1e-6), "Time_H_MM_SS2");
}

void CArenaPanel::OnReportClick() {
  ONCE();
  g_MsgArena.QueryArenaReportsMsg(g_Arena.GetLastArenaReportID()).ThenShow(m_wnd, [] {
    UIUtility::ShowPanel("ArenaReportPanel");
  });
}
