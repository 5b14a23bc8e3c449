#include "network/msgsavvy.h"

#include "data/gamemessage.h"
#include "logic/teamequipbag.h"
#include "ui/levelup/panelfightinc.h"

namespace {

/// Tells the first line that has reached a new level.
void TellLevelUp(const std::vector<TrainingLine>& before, const std::vector<TrainingLine>& now) {
  for (std::size_t i = 0; i < before.size(); ++i) {
    if (now[i].savvylevel <= before[i].savvylevel) continue;
    const std::string name = GameMessage("ArmStrength" + std::to_string(i + 1));
    return Tell("UnitingUpLevel", name);
  }
}

}  // namespace

Request& CMsgSavvy::UpperAbility(int line) {
  return TellPowerChange(Ask(ACTION_ABILITYTOASCEND, "type", line));
}

Request& CMsgSavvy::UpperPotential(int line, bool isDiamond, bool isProtect) {
  return TellPowerChange(Ask(ACTION_POTENTIALTOIMPROVE, "type", line, "isdiamond", int(isDiamond),
                             "isprotect", int(isProtect)))
      .AnsweredBy(ACTION_UPDATEINFO);
}

Request& CMsgSavvy::UpperCeiling() { return Ask(ACTION_CEILING); }

void CMsgSavvy::Process(const Json& reply) {
  const Json info = reply["Info"];
  if (!info) return;
  const std::vector<TrainingLine> before = g_TeamEquipBag.GetUniting();
  g_TeamEquipBag.InitUnitingData(info);
  if (reply["Action"].Int() == ACTION_INFO) TellLevelUp(before, g_TeamEquipBag.GetUniting());
}
