// The team that fights lords.
#include "logic/lordmgr.h"
#include "network/msglord.h"
#include "ui/main/destinations.h"
#include "ui/team/panelresourceteam.h"

namespace {

const Destination kTeam("LordTeam", {}, [] {
  g_ResourceTeam.Open({
      .kind = 4,
      .teams = {g_LordMgr.GetFightTeam()},
      .confirm = [](const auto& teams) { g_ResourceTeam.CloseAfter(g_MsgLord.RequestTeamChange(teams[0])); },
      .empty = "Lord_LayoutEmpty",
  });
});

}  // namespace
