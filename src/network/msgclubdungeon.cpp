/*
 * Sends the requests of the club dungeon and writes the replies into g_ClubDungeon. A fight goes
 * from RequestEnterClubStage to Process, which creates the stage with kDungeon; at its end
 * OnFought asks for the summary and opens it. Some messages also come unasked, for what others do,
 * so requests and Process must tell them from an answer.
 */
#include "network/msgclubdungeon.h"

#include "battle/fightkind.h"
#include "data/template/club_stage.h"
#include "logic/clubdungeon.h"
#include "logic/clubmgr.h"
#include "logic/counters.h"
#include "logic/hero.h"
#include "ui/clubfb/panelclubstagesummary.h"

namespace {

const DailyCounter kBought[] = {
    {"buy_challenge", g_ClubMgr.buyChallenge},
    {"buy_challenge_all", g_ClubMgr.buyTeamChallenge},
};

/// The summary tells whether he has won.
void OnFought(bool) {
  // Process leaves an asked-for summary alone, so that the panel is opened from here and not
  // twice.
  AwaitResult(g_MsgClubDungeon.RequestClubGuajiSummary(),
              [](const Json& reply) { g_ClubStageSummaryPanel.OpenWithData(reply); });
}

const FightKind kDungeon{.comeBack = {"ChallengePanel", "ClubPanel", "ClubFbPanel", "ClubFbInfoPanel"},
                         .over = OnFought};

/// Everybody hears who has taken a box.
bool IsMyBox(Json prizes) {
  // The second element of an entry is a player's id. One match is enough; an empty list gives
  // false.
  bool isMine = false;
  prizes.ForEach([&](std::string_view, Json told) { isMine |= told[1].Int() == g_Hero.GetID(); });
  return isMine;
}

}  // namespace

CMsgClubDungeon::CMsgClubDungeon()
    : Message(MSGTYPE::CLUB,
              {FB_ADD_PRIZE, FB_ADD_CHALLENGE_ALL, FB_SUMMARY, BROMD, FB_GET_STAGE_PRIZE,
               FB_GET_CHAPTER_PRIZE, FB_STAGE_PRIZE_INFO, FB_GLORY_INFO, FB_TEAM_CHANGE,
               FB_CHALLENGE_REMAIN_TIME, ClubFBWarriorChanged, FB_GUAJI_ENTER_BATTLE, FB_GUAJI_SUMMARY}) {}

Request& CMsgClubDungeon::RequestFBChapterTypeReward(int boss, int place, int floor) {
  // Two actions may bring the answer. A reply without "prizemsg" counts at once, one with it only
  // if his id is in it, so that another member's box does not end his request.
  return Ask(FB_GET_STAGE_PRIZE, "idstage", boss, "pos", place, "chatper", floor)
      .AlsoAnsweredBy(FB_ADD_PRIZE)
      .AnsweredIf([](const Json& reply) { return !reply["prizemsg"] || IsMyBox(reply["prizemsg"]); });
}

Request& CMsgClubDungeon::RequestFBChapterReward(int floor) {
  return Ask(FB_GET_CHAPTER_PRIZE, "Chapter", floor);
}

Request& CMsgClubDungeon::RequestFBGloryInfo() { return Ask(FB_GLORY_INFO); }

Request& CMsgClubDungeon::ClubFBWarriorChange(int boss, const TeamLayout& team) {
  return Ask(ClubFBWarriorChanged, "uid", g_Hero.GetID(), "id", boss, "teams", team);
}

Request& CMsgClubDungeon::RequestEnterClubStage(int floor, int boss) {
  return Ask(FB_GUAJI_ENTER_BATTLE, "idChapter", floor, "idStage", boss);
}

Request& CMsgClubDungeon::RequestClubGuajiSummary() { return Ask(FB_GUAJI_SUMMARY).AnsweredBy(FB_SUMMARY); }

void CMsgClubDungeon::OnNewDay() { g_ClubDungeon.ResetFBData(); }

void CMsgClubDungeon::Process(const Json& reply) {
  CClubDungeon& dungeon = g_ClubDungeon;
  const int floor = reply["idChapter"].As<int>(), boss = reply["idstage"].As<int>();
  switch (reply["Action"].Int()) {
    case FB_ADD_PRIZE: dungeon.AddPrize(floor, boss, reply["prizemsg"]); break;
    // The message brings no total: it counts one up.
    case FB_ADD_CHALLENGE_ALL: ++dungeon.challenges; break;
    case FB_SUMMARY:
      // With a request pending, OnFought's callback shows it instead.
      if (!Asked()) g_ClubStageSummaryPanel.OpenWithData(reply);
      break;
    case BROMD: dungeon.SetOtherSummaryData(floor, boss, reply); break;
    case FB_GET_CHAPTER_PRIZE: dungeon.claimed.insert(reply["Chapter"].As<int>()); break;
    case FB_STAGE_PRIZE_INFO:
      Take(reply, "infos", dungeon.floors);
      Take(reply, "remaintime", dungeon.reset);
      break;
    case FB_GLORY_INFO:
      Take(reply, "info", dungeon.ranking);
      // The highest damage comes first, and equals keep the server's order.
      std::ranges::stable_sort(dungeon.ranking, std::greater{}, &ClubGlory::damage);
      break;
    case FB_TEAM_CHANGE: dungeon.teams[boss] = reply["teams"].As<TeamLayout>(); break;
    case ClubFBWarriorChanged: dungeon.teams[reply["id"].As<int>()] = reply["teams"].As<TeamLayout>(); break;
    case FB_CHALLENGE_REMAIN_TIME:
      dungeon.SetChallengeTime(reply["challenge"].As<int>(), reply["challenge_remaintime"].Number());
      break;
    case FB_GUAJI_ENTER_BATTLE: {
      // The place is taken from the request, not from the reply, and held aside until the stage
      // stands.
      std::pair place(dungeon.foughtFloor, dungeon.foughtBoss);
      Take(Asked(), "idChapter", place.first);
      Take(Asked(), "idStage", place.second);
      const auto* row = CClubDungeon::RowOf(place.first, place.second);
      // Without a row, or if the stage is not created, foughtFloor and foughtBoss keep their old
      // values.
      if (row && StageManager.CreateStage(reply["Info"], kDungeon, row->stageid))
        std::tie(dungeon.foughtFloor, dungeon.foughtBoss) = place;
      break;
    }
  }
}
