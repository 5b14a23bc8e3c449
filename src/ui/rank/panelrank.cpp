#include "ui/rank/panelrank.h"

#include "data/gamemessage.h"
#include "data/template/club_icon.h"
#include "data/template/stagetemplate.h"
#include "logic/clubmgr.h"
#include "network/msgfriend.h"
#include "network/msgrank.h"
#include "ui/lists.h"
#include "ui/main/destinations.h"
#include "ui/playercard.h"

namespace {

auto To(int tab) {
  return [tab] { g_PanelRank.OpenInit(tab); };
}

const Destination kWays[] = {
    {"Rank", {}, To(CPanelRank::FightPower)},
    {"ArenaRank", {}, To(CPanelRank::Arena)},
    {"ClubRank", {}, To(CPanelRank::Club)},
    {"LadderRank", {}, To(CPanelRank::HighLadder)},
};

enum Control { Ranking, OwnPlace, OwnValue, FirstTab };
enum RowControl { Place = 5, Value };

/// What the server calls the list of a tab.
int ListOf(int tab) {
  static constexpr int lists[] = {0, 2, 3, 4, 10, 6, 0, 7};
  return tab > 0 && tab < std::ssize(lists) ? lists[tab] : 0;
}

std::string TitleOf(int stage) {
  auto* row = Find<StageTemplate>(stage);
  return row ? row->title : "";
}

std::string ValueOf(int tab, const RankRecord& record) {
  switch (tab) {
    case CPanelRank::Stage: return GameMessage("rankStageInfo", TitleOf(record.stageid));
    case CPanelRank::Club: return GameMessage("ClubFightPower", record.fight);
    case CPanelRank::HighLadder: return GameMessage("RankIntegral", record.score);
  }
  return GameMessage("rankFightPower", record.fight);
}

std::string OwnValueOf(int tab, const RankRecord& mine) {
  switch (tab) {
    case CPanelRank::Level: return GameMessage("rankMyLevel", mine.level);
    case CPanelRank::Stage: return GameMessage("rankMyProgress", TitleOf(mine.stageid));
    case CPanelRank::FightPower:
    case CPanelRank::Arena: return GameMessage("rankMyFightPower", mine.fight);
  }
  return ValueOf(tab, mine);
}

void DrawRecord(Ref row, const RankRecord& record, int tab) {
  PlayerCard{.icon = record.icon, .name = record.name, .server = record.serverid, .level = record.level}.Show(
      row);
  if (tab == CPanelRank::Club) {
    auto* badge = Find<club_icon>(record.icon);
    row[PlayerCard::Head]->texture = badge ? badge->icon : "";
  }
  row[Place]->text = std::to_string(row->dataIndex + 1);
  row[Value]->text = ValueOf(tab, record);
}

}  // namespace

void CPanelRank::OpenInit(int wanted) {
  if (!ListOf(wanted)) return;
  const Ref from = m_wnd;
  const bool wasOpen = bool(from);
  asked = wanted;
  g_MsgRank.QueryList(ListOf(wanted))
      .ThenShow([=, this] {
        if ((wasOpen && !from) || asked != wanted) return;
        tab = wanted;
        UIUtility::ShowPanel("RankPanel");
      })
      .Else(from, [=, this] {
        if (asked == wanted) m_wnd[FirstTab + tab - 1]->Switch(true);
      });
}

void CPanelRank::OnOpen(Ref) {
  m_wnd[FirstTab + tab - 1]->Switch(true);
  ScrollTo(m_wnd[Ranking], 0);
}

void CPanelRank::Draw() {
  const RankList& list = g_RankLists[ListOf(tab)];
  Fill(m_wnd[Ranking], list.List,
       [tab = tab](Ref row, const RankRecord& record) { DrawRecord(row, record, tab); });
  ShowMine(list);
}

void CPanelRank::ShowMine(const RankList& list) {
  const bool hasNoClub = tab == Club && !g_ClubMgr.IsJoinClub();
  const bool isListed =
      list.MyRank && list.MyRank->rank > 0 && !hasNoClub && (tab != HighLadder || list.MyRank->score > 0);
  m_wnd[OwnPlace]->text = hasNoClub  ? GameMessage("clubNone")
                          : isListed ? std::to_string(list.MyRank->rank)
                                     : GameMessage("RankHeroHasNoRanking");
  m_wnd[OwnValue]->text = hasNoClub     ? GameMessage("ClubFightPower", GameMessage("clubNone"))
                          : list.MyRank ? OwnValueOf(tab, *list.MyRank)
                                        : "";
}

void CPanelRank::OnToggle(int wanted) {
  if (wanted != tab) OpenInit(wanted);
  else asked = tab;
}

void CPanelRank::OnClickPlayerInfo() {
  ONCE();
  auto player = Tapped<RankRecord>();
  if (!player || !player->user_id || tab == Club) return;
  // Only the ladder's list has players of other servers.
  std::optional<Id> server;
  if (tab == HighLadder && player->serverid) server = player->serverid;
  g_MsgFriend.RequestPlayerInfo(player->user_id, server);
}
