#include "ui/clubwar/panelclubwarrank.h"

#include "data/gamemessage.h"
#include "lib/text.h"
#include "logic/clubwar.h"
#include "network/msgclubwar.h"
#include "ui/lists.h"

namespace {

enum Control { Ranking, FirstTab };
enum RowControl { Position, Name, Score };

std::string ScoreOf(const ClubWarRank& rank, int tab) {
  if (tab != ClubWarRanking::Clubs) return GameMessage("RankNumber", rank.score);
  std::string score = GameMessage("RankNumber", rank.battlescore);
  if (rank.bosskills > 0) score += GameMessage("ClubWar_ScoreAdd", ScoreFactor(rank.bosskills));
  return score;
}

}  // namespace

double ScoreFactor(int bossKills) { return (10.0 + bossKills) / 10; }

void CPanelClubWarRank::OpenPanel(int ranking) {
  if (ranking < ClubWarRanking::Clubs || ranking > ClubWarRanking::Members) return;
  tab = ranking;
  UIUtility::ShowPanel("ClubWarRankPanel");
}

void CPanelClubWarRank::OnOpen(Ref) {
  m_wnd[FirstTab + tab - 1]->Switch(true);
  ScrollTo(m_wnd[Ranking], 0);
  Ask();
}

void CPanelClubWarRank::Draw() {
  const auto& lists = g_ClubWar.m_rankInfo;
  const auto list = lists.contains(tab) ? lists.at(tab) : std::vector<ClubWarRank>();
  Fill(m_wnd[Ranking], list, [tab = tab](Ref row, const ClubWarRank& rank) {
    row[Position]->text = std::to_string(row->dataIndex + 1);
    row[Name]->text = WithoutMarkup(rank.name);
    row[Score]->text = ScoreOf(rank, tab);
  });
}

/// Next time they will have changed.
void CPanelClubWarRank::OnClose() {
  g_ClubWar.m_rankInfo.clear();
  tab = ClubWarRanking::Clubs;
}

void CPanelClubWarRank::Ask() { g_MsgClubWar.RequestClubWarRank(tab); }

void CPanelClubWarRank::OnClickToggle(int ranking) {
  if (ranking == tab) return;
  tab = ranking;
  if (!g_ClubWar.m_rankInfo.contains(tab)) Ask();
  Draw();
}
