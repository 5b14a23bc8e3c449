#include "ui/clubwar/panelclubwarinfo.h"

#include "data/constanttemplate.h"
#include "data/gamemessage.h"
#include "data/template/club_war.h"
#include "lib/text.h"
#include "logic/clubmgr.h"
#include "logic/clubwar.h"
#include "logic/hero.h"
#include "network/msgclubwar.h"
#include "ui/lists.h"
#include "ui/playercard.h"

namespace {

enum Control {
  Rank,
  Score,
  Kills,
  Buff,
  Head,
  Series,
  SeriesCount,
  Won,
  Lost,
  BuffUp,
  Protection,
  ProtectedFor,
  Report,
  Empty,
  Players,
  DefenceTitle,
  AttackTitle,
  Defenders,
  Attackers
};
enum RowControl { Name, Club, Health, MyClub, Myself, BtnFight };

}  // namespace

void CPanelClubWarInfo::OpenPanel(int stronghold) {
  if (!stronghold) return;
  curId = stronghold;
  UIUtility::ShowPanel("ClubWarInfoPanel");
}

void CPanelClubWarInfo::Look(Ref from, int stronghold) {
  g_MsgClubWar.RequestClubWarBuildingInfo(stronghold).ThenShow(from, [this, stronghold] {
    if (g_ClubWar.IsClubWarOpen()) OpenPanel(stronghold);
  });
}

void CPanelClubWarInfo::OnOpen(Ref) {
  m_wnd[Report]->active = false;
  AskForRank();
  for (Control side : {Defenders, Attackers}) ScrollTo(m_wnd[side], 0);
}

void CPanelClubWarInfo::Draw() {
  if (auto* row = Find<club_war>(curId)) m_wnd["Title"]->text = row->name;
  ShowMe();
  ShowFighters();
  ShowProtection();
}

void CPanelClubWarInfo::ShowProtection() {
  auto* stronghold = g_ClubWar.GetOneBuildingInfo(curId);
  const double left = stronghold && stronghold->clubid ? stronghold->begintime - Time.GetServerTime() : 0;
  m_wnd[Protection]->active = left > 0;
  m_wnd[ProtectedFor]->text = std::to_string(int(std::clamp(left, 0.0, 1e9)));
}

void CPanelClubWarInfo::SecondUpdate(double) {
  ShowProtection();
  if (nextRank.IsOver()) AskForRank();
}

void CPanelClubWarInfo::AskForRank() {
  nextRank = Timer(5);
  g_MsgClubWar.RequestClubWarMyRank();
}

/// Who loses again and again becomes stronger.
void CPanelClubWarInfo::ShowMe() {
  constexpr int kLastRank = 50;
  const int rank = g_ClubWar.m_myRank;
  m_wnd[Rank]->text =
      rank > kLastRank ? GameMessage("ClubWar_MyRankOff") : GameMessage("ClubWar_MyRankOn", rank);
  const ClubWarRole mine = g_ClubWar.m_myRoleInfo.value_or(ClubWarRole());
  const int lost = mine.win > 0 ? 0 : std::max(mine.fail, 0);
  m_wnd[Head]->texture = CHero::GetIconById(mine.icon);
  m_wnd[Score]->text = GameMessage("ClubWar_MyScore", mine.score);
  m_wnd[Kills]->text = std::to_string(mine.kills);
  m_wnd[Series]->active = mine.win > 0 || lost;
  m_wnd[SeriesCount]->text = std::to_string(lost ? lost : mine.win);
  m_wnd[Won]->active = mine.win > 0;
  m_wnd[Lost]->active = m_wnd[BuffUp]->active = lost > 0;
  m_wnd[Buff]->text =
      GameMessage("ClubWar_MyBuff", std::int64_t(lost) * ConstantTemplate.CLUBWAR_ADDBUFF_ONCE);
}

void CPanelClubWarInfo::ShowFighters() {
  const auto defenders = g_ClubWar.GetFighters(ClubWarCamp::Defence),
             attackers = g_ClubWar.GetFighters(ClubWarCamp::Attack);
  const int mine = g_ClubWar.IsMyInBuilding(curId) ? g_ClubWar.m_myRoleInfo->camp : ClubWarCamp::None;
  auto title = [mine](std::string_view key, int camp) {
    return GameMessage(key) + (mine == camp ? GameMessage("ClubWar_MyStand") : "");
  };
  m_wnd[Empty]->active = defenders.empty() && attackers.empty();
  m_wnd[Players]->active = !m_wnd[Empty]->active;
  m_wnd[DefenceTitle]->text = title("ClubWar_DefLabel", ClubWarCamp::Defence);
  m_wnd[AttackTitle]->text = title("ClubWar_AttLabel", ClubWarCamp::Attack);
  auto show = [this](Ref row, const ClubWarFighter& fighter) { ShowFighter(row, fighter); };
  Fill(m_wnd[Defenders], defenders, show);
  Fill(m_wnd[Attackers], attackers, show);
}

/// Attackers of different clubs fight each other, too.
void CPanelClubWarInfo::ShowFighter(Ref row, const ClubWarFighter& fighter) const {
  const bool isOurs = fighter.clubid == g_ClubMgr.me.clubid, isMe = fighter.user_id == g_Hero.uid;
  const bool isAlly = fighter.camp == ClubWarCamp::Defence && g_ClubWar.m_myRoleInfo &&
                      g_ClubWar.m_myRoleInfo->camp == ClubWarCamp::Defence;
  row[Name]->text = NameWithServer(fighter.name, fighter.idserver);
  row[Club]->text = WithoutMarkup(fighter.clubname);
  row[Health]->value = Share(fighter.Left(), fighter.Whole());
  row[Myself]->active = isOurs && isMe;
  row[MyClub]->active = isOurs && !isMe;
  row[BtnFight]->active = !isOurs && !isAlly && g_ClubWar.IsMyInBuilding(curId);
}

void CPanelClubWarInfo::ShowFightReport(const std::string& name, std::int64_t score) {
  m_wnd[Report]->text = GameMessage("ClubWar_NewReport", WithoutMarkup(name), score);
  m_wnd[Report]->active = true;
  m_wnd[Report]->PlayTweens();
}

/// He sets off: the answer closes the window, and the map shows his way.
void CPanelClubWarInfo::OnClickEnter() {
  ONCE(asking);
  const char* reason = g_ClubWar.IsMyOnTheWayToBuilding() ? "ClubWar_OnTheWayToBuild"
                       : g_ClubWar.IsMyInBuilding(curId)  ? "ClubWar_AllReadyInBuild"
                       : std::ssize(g_ClubWar.fighters) >= ConstantTemplate.CLUBWAR_ONE_BUILD_MAX_PLAYER
                           ? "ClubWar_BuildFull"
                           : nullptr;
  if (reason) return Tell(reason);
  g_MsgClubWar.RequestClubWarGotoBuilding(curId);
}

void CPanelClubWarInfo::OnClickFight() {
  ONCE(asking);
  if (!g_ClubWar.IsMyInBuilding(curId)) return Tell("ClubWar_NotInThisBuild");
  if (auto fighter = Tapped<ClubWarFighter>()) g_MsgClubWar.RequestClubWarFight(fighter->user_id);
}

void CPanelClubWarInfo::OnClickReplay() {
  ONCE(asking);
  if (g_ClubWar.IsClubWarOpen())
    g_MsgClubWar.RequestClubWarAllReport().ThenShow([] { UIUtility::ShowPanel("ClubWarReplayPanel"); });
}
