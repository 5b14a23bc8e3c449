#include "network/msglord.h"

#include "data/constanttemplate.h"
#include "logic/hero.h"
#include "logic/lordmgr.h"
#include "ui/window.h"

Request& CMsgLord::RequestAllInfo() { return Ask(ALL_INFO); }

Request& CMsgLord::RequestTeamChange(const TeamLayout& team) { return Ask(TEAM_CHANGE, "teams", team); }

void CMsgLord::Process(const Json& reply) {
  // The answer may leave out what was asked for.
  const Json team = reply["teams"] ? reply["teams"] : Asked()["teams"];
  if (reply["Action"].Int() == TEAM_CHANGE) g_LordMgr.SetFightTeam(team.As<TeamLayout>());
}

void CMsgLord::OnSecond(double) {
  if (g_LordMgr.hearts.Return(g_Hero.heartpoint, g_LordMgr.GetHeartLimit(),
                              ConstantTemplate.HEART_RESTORE_FREQUENCY))
    UpdatePlayerInfo();
}
