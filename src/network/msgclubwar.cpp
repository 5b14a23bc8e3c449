/*
 * Sends the requests of the club war and turns its messages into changes of g_ClubWar, g_ClubMgr
 * and the war windows. Much of what arrives tells of other players or clubs, so the handlers
 * compare "user_id" or "clubid" with his own before they touch his windows or take a request as
 * answered. A fight's score is stored when its record arrives and shown by the FightKind's
 * callback when the fight is over.
 */
#include "network/msgclubwar.h"

#include "battle/fightkind.h"
#include "data/gamemessage.h"
#include "data/template/club_war.h"
#include "logic/clubmgr.h"
#include "logic/clubwar.h"
#include "logic/hero.h"
#include "ui/clubwar/panelclubwar.h"
#include "ui/clubwar/panelclubwarinfo.h"

namespace {

// Replays of fights between players use kWarStage too.
constexpr int kWarStage = 105, kWarBossStage = 106;

const std::vector<std::string_view> kWarWindows{"ClubPanel", "ClubWarPanel", "ClubWarInfoPanel"};

// The score is the one that Process stored before it created the stage; won only chooses the
// window.
void OnWarFought(bool won) {
  std::string score = GameMessage("ClubWar_BattleResult", g_ClubWar.m_battleResult);
  if (won) g_BattleWinPanel.Open({.text = std::move(score)});
  else g_BattleLostPanel.Open(std::move(score));
}

// Both outcomes open the win panel, and isVictory tells them apart.
void OnWarBossFought(bool won) {
  g_BattleWinPanel.Open(
      {.text = GameMessage("ClubWar_BattleClubResult", g_ClubWar.m_battleResult), .isVictory = won});
}

const FightKind kWar{.comeBack = kWarWindows, .over = OnWarFought};
const FightKind kWarBoss{.comeBack = kWarWindows, .over = OnWarBossFought};
// It has no callback for the end, so a replay shows no score, and m_battleResult stays untouched.
const FightKind kWarReplay{.comeBack = kWarWindows};

// A reply without a record starts nothing.
void StartFight(const Json& record, const FightKind& kind, int stage) {
  if (record) StageManager.CreateStage(record, kind, stage);
}

/// Everybody hears who sets off.
bool IsMine(const Json& reply) { return reply["user_id"].Int() == g_Hero.uid; }

}  // namespace

// The list holds the actions that Process handles, and CLUBWAR_SPEED_UP, for which it has no case.
CMsgClubWar::CMsgClubWar()
    : Message(MSGTYPE::CLUB, {CLUBWAR_BATTLE_BEGIN,      CLUBWAR_BATTLE_END,
                              CLUBWAR_GET_ALL_INFO,      CLUBWAR_GET_ONE_BUILD_INFO,
                              CLUBWAR_GOTO_BUILD,        CLUBWAR_FIGHT,
                              CLUBWAR_SET_FIRE,          CLUBWAR_GET_REPORT,
                              CLUBWAR_SEND_ONE_REPORT,   CLUBWAR_REPLAY,
                              CLUBWAR_GET_GLOTY,         CLUBWAR_SPEED_UP,
                              CLUBWAR_MY_RANK,           CLUBWAR_EXIT_BATTLE,
                              CLUBWAR_UPDATE_HP,         CLUBWAR_EXIT_BUILD,
                              CLUBWAR_IN_BUILD,          CLUBWAR_SCORE_CHANGE,
                              CLUBWAR_BUILD_CLUB_CHANGE, CLUBWAR_CHANGE_INFO,
                              CLUBWAR_BOSS_BATTLE,       CLUBWAR_BOSS_LEFT_BLOOD,
                              CLUBWAR_BOSS_INFO}) {}

Request& CMsgClubWar::RequestClubWarInfo() { return Ask(CLUBWAR_GET_ALL_INFO); }
Request& CMsgClubWar::RequestClubWarBuildingInfo(int stronghold) {
  return Ask(CLUBWAR_GET_ONE_BUILD_INFO, "BattleID", stronghold);
}
// The same action tells of others who set off; only the reply with his own id is the answer.
Request& CMsgClubWar::RequestClubWarGotoBuilding(int stronghold) {
  return Ask(CLUBWAR_GOTO_BUILD, "BattleID", stronghold).AnsweredIf(IsMine);
}
Request& CMsgClubWar::RequestClubWarSpeedUp() { return Ask(CLUBWAR_SPEED_UP); }
Request& CMsgClubWar::RequestClubWarExitBattle() { return Ask(CLUBWAR_EXIT_BATTLE); }
Request& CMsgClubWar::RequestClubWarFight(Id player) { return Ask(CLUBWAR_FIGHT, "TargetID", player); }
Request& CMsgClubWar::RequestClubWarBossFight() { return Ask(CLUBWAR_BOSS_BATTLE); }
Request& CMsgClubWar::RequestClubWarFire(int stronghold) {
  // Others may tell their clubs the same.
  return Ask(CLUBWAR_SET_FIRE, "BattleID", stronghold).AnsweredIf([stronghold](const Json& reply) {
    // A reply without "clubid" counts at once. Otherwise club and stronghold must both fit: if he
    // asked for 3 and his club is told 5, the request is not answered by that.
    return !reply["clubid"] ||
           (reply["clubid"].Int() == g_ClubMgr.me.clubid && reply["Assister"].Int() == stronghold);
  });
}
Request& CMsgClubWar::RequestClubWarAllReport() { return Ask(CLUBWAR_GET_REPORT); }
Request& CMsgClubWar::RequestClubWarReplay(Id report) { return Ask(CLUBWAR_REPLAY, "id", report); }
Request& CMsgClubWar::RequestClubWarRank(int ranking) { return Ask(CLUBWAR_GET_GLOTY, "type", ranking); }
Request& CMsgClubWar::RequestClubWarMyRank() { return Ask(CLUBWAR_MY_RANK); }

void CMsgClubWar::Process(const Json& reply) {
  CClubWar& war = g_ClubWar;
  const Json info = reply["Info"];
  const int stronghold = reply["BattleID"].As<int>();
  // The time that the message names, or the present server time if it names none. It goes along
  // with the data on roles and strongholds.
  const double then = reply["SyetemTime"].Number(Time.GetServerTime());
  switch (reply["Action"].Int()) {
    case CLUBWAR_BATTLE_BEGIN:
      // Kind and end of the war change only if they came along; the club info is asked for in
      // either case.
      if (Json told = reply["Infos"]) {
        war.m_situationType = told["type"].As<int>();
        war.end = Timer(told["remaintime"].Number());
      }
      g_PanelClubWar.RequestClubInfo();
      break;
    case CLUBWAR_BATTLE_END:
      war.ClearData();
      UIUtility::HidePanel("ClubWarInfoPanel");
      g_PanelClubWar.WhenClubWarOver();
      break;
    case CLUBWAR_GET_ALL_INFO:
      // Roles and strongholds are replaced only by parts that came, so a partial reply does not
      // wipe the others.
      if (reply["MyInfo"]) war.SetMyRoleInfo(reply["MyInfo"], then);
      if (reply["Infos"]) war.SetOtherRoleInfo(reply["Infos"], then);
      if (reply["SystemInfos"]) war.SetBuildingInfo(reply["SystemInfos"]);
      Take(reply, "Glory", war.m_topThreeClub);
      Take(reply, "BossInfo", war.boss);
      break;
    case CLUBWAR_GET_ONE_BUILD_INFO:
      // Only an empty reply about the stronghold in buildid is passed over. With buildid 4, an
      // empty one for 4 changes nothing, while an empty one for 5 is still stored.
      if (reply["Infos"] || stronghold != war.buildid)
        war.SetBuildingDetail(reply["Infos"], stronghold, then);
      break;
    case CLUBWAR_GOTO_BUILD:
      // The map follows whoever sets off, but the window closes only for his own departure.
      war.UpdateRole(reply["user_id"].Int(), reply);
      if (IsMine(reply)) UIUtility::HidePanel("ClubWarInfoPanel");
      break;
    case CLUBWAR_FIGHT:
      // This has to be set before the fight starts, as OnWarFought reads it at the end. Without a
      // record the old score stays.
      if (info) war.m_battleResult = reply["score"].As<int>();
      StartFight(info, kWar, kWarStage);
      break;
    case CLUBWAR_BOSS_BATTLE:
      if (info) war.m_battleResult = reply["addscore"].As<int>();
      StartFight(info, kWarBoss, kWarBossStage);
      break;
    case CLUBWAR_REPLAY: StartFight(reply["PlayBack"], kWarReplay, kWarStage); break;
    case CLUBWAR_SET_FIRE:
      // Other clubs' targets are ignored.
      if (reply["clubid"].Int() == g_ClubMgr.me.clubid) Take(reply, "Assister", g_ClubMgr.club.assister);
      break;
    case CLUBWAR_GET_REPORT: Take(reply, "Logs", war.m_replayInfo); break;
    case CLUBWAR_SEND_ONE_REPORT:
      war.m_newReportRed = true;
      g_PanelClubWarInfo.ShowFightReport(reply["name"].Text(), reply["score"].Int());
      break;
    case CLUBWAR_GET_GLOTY:
      // The check comes first, so that a reply without a list does not touch the stored ranking.
      if (reply["Glory"]) Take(reply, "Glory", war.m_rankInfo[reply["type"].As<int>()]);
      break;
    case CLUBWAR_MY_RANK: Take(reply, "Rank", war.m_myRank); break;
    case CLUBWAR_EXIT_BATTLE: war.ClearAllRoleInfo(); break;
    case CLUBWAR_UPDATE_HP: war.UpdateRoleHp(reply["user_id"].Int(), reply["LeftHps"]); break;
    case CLUBWAR_EXIT_BUILD:
      // The whole reply is handed on, because "IsTotal", "IsGo", "IsKill" and "BattleID" stand
      // beside "Info", not in it.
      if (info) OnLeftStronghold(reply);
      break;
    case CLUBWAR_IN_BUILD:
      if (!info) break;
      // Arrive has to come first: the line after it reads the stronghold from m_myRoleInfo. The
      // player's id is inside "Info" here, hence IsMine(info).
      war.Arrive(info);
      if (IsMine(info)) g_PanelClubWar.Enter(war.m_myRoleInfo->battleid);
      break;
    case CLUBWAR_SCORE_CHANGE:
      if (info) OnWarScore(info);
      break;
    case CLUBWAR_BUILD_CLUB_CHANGE: war.ChangeOwner(stronghold, reply); break;
    case CLUBWAR_CHANGE_INFO:
      if (info) war.SetMyRoleInfo(info, then);
      break;
    case CLUBWAR_BOSS_LEFT_BLOOD: Take(reply, "Blood", war.boss.blood); break;
    case CLUBWAR_BOSS_INFO: Take(reply, "BossInfo", war.boss); break;
  }
}

/// With "IsGo" he only goes on to another one.
void CMsgClubWar::OnLeftStronghold(const Json& reply) {
  const Json told = reply["Info"];
  const Id player = told["user_id"].Int();
  const bool isMe = player == g_Hero.uid, isTotal = reply["IsTotal"].Bool();
  // When he himself leaves the map, all war data goes and both windows close; the steps below for
  // a single stronghold no longer apply.
  if (isMe && isTotal) {
    g_ClubWar.ClearData();
    for (const char* window : {"ClubWarInfoPanel", "ClubWarPanel"}) UIUtility::HidePanel(window);
    return;
  }
  // The update comes before the erase, so that no entry it may make in m_otherRoleInfo outlasts a
  // player who has left the map.
  g_ClubWar.UpdateRole(player, told);
  if (isTotal) g_ClubWar.m_otherRoleInfo.erase(player);
  else if (!isMe) g_ClubWar.m_otherRoleInfo[player].SetWay(0);
  // The stronghold comes from the outer reply, the player from "Info".
  g_ClubWar.DelBuildingDetail(player, reply["BattleID"].As<int>());
  if (!isMe || reply["IsGo"].Bool()) return;
  UIUtility::HidePanel("ClubWarInfoPanel");
  // He is told of his defeat only while no stage keeps StageManager busy.
  if (reply["IsKill"].Bool() && StageManager.IsIdle()) Tell("ClubWar_BattleFail");
}

void CMsgClubWar::OnWarScore(const Json& told) {
  // The top three concern every club; what follows is for his own only.
  g_ClubWar.UpdateTopThreeClub(told);
  if (told["clubid"].Int() != g_ClubMgr.me.clubid) return;
  Take(told, "BossKills", g_ClubMgr.club.bosskills);
  // An unknown stronghold gives no row and so no message. Points from a fight are not told here
  // either, as the fight's own end window shows its score.
  auto* place = Find<club_war>(told["BattleID"].Int());
  if (place && !told["IsFight"].Bool()) Tell("ClubWar_AddScore", place->name, told["addscore"].Int());
}

/// The session was lost: what stands on the map may have changed.
void CMsgClubWar::OnReLogin() {
  // ClubWarPanel itself is not among the windows hidden below; g_PanelClubWar is told of the new
  // session instead.
  g_PanelClubWar.Relogin();
  for (const char* window : {"ClubWarInfoPanel", "ClubWarFirePanel", "ClubWarRewardPanel",
                             "ClubWarReplayPanel", "ClubWarRankPanel", "BarrageChatPanel"})
    UIUtility::HidePanel(window);
}
