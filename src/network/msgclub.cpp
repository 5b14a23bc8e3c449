#include "network/msgclub.h"

#include "logic/clubmgr.h"

void CMsgClub::RequestClubGuajiSummary() {
  BeginEnd(CLUB_GUAJI_SUMMARY);
  SendMsg();
}

void CMsgClub::Process(const Json& reply) {
  if (reply["Action"].Int() != INFOOFME) return;
  if (Json me = reply["Info"][0]) g_ClubMgr.clubid = me["clubid"].Int();
}
