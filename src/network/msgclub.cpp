#include "network/msgclub.h"

#include "logic/clubmgr.h"
#include "logic/counters.h"

namespace {

const DailyCounter kBought[] = {
    {"buy_challenge", g_ClubMgr.buyChallenge},
    {"buy_challenge_all", g_ClubMgr.buyTeamChallenge},
};

}  // namespace

Request& CMsgClub::RequestClubGuajiSummary() {
  return Ask(CLUB_GUAJI_SUMMARY).AnsweredBy(CLUB_STAGE_SUMMARY);
}

void CMsgClub::Process(const Json& reply) {
  if (reply["Action"].Int() != INFOOFME) return;
  if (Json me = reply["Info"][0]) g_ClubMgr.clubid = me["clubid"].Int();
}
