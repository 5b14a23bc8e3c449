#include "network/msgsavvy.h"

#include "data/gamemessage.h"
#include "host/panels.h"
#include "logic/teamequipbag.h"
#include "ui/equip/equippanel.h"
#include "ui/equip/paneltrain.h"
#include "ui/equip/paneltrainpotential.h"
#include "ui/equip/paneltrainupper.h"

namespace {

/// Tells the first line that has reached a new level.
void TellLevelUp(const std::vector<TrainingLine>& before, const std::vector<TrainingLine>& now) {
  for (std::size_t i = 0; i < before.size(); ++i) {
    if (now[i].savvylevel <= before[i].savvylevel) continue;
    const std::string name = GameMessage("ArmStrength" + std::to_string(i + 1));
    return MessageBoxPanel::ShowMessage(GameMessage("UnitingUpLevel", name));
  }
}

}  // namespace

Request& CMsgSavvy::UpperAbility(int line) { return Ask(ACTION_ABILITYTOASCEND, "type", line); }

Request& CMsgSavvy::UpperPotential(int line, bool isDiamond, bool isProtect) {
  Request& request = Begin(ACTION_POTENTIALTOIMPROVE);
  request.append("type", line).append("isdiamond", int(isDiamond)).append("isprotect", int(isProtect));
  return SendMsg().AnsweredBy(ACTION_UPDATEINFO);
}

Request& CMsgSavvy::UpperCeiling() { return Ask(ACTION_CEILING); }

void CMsgSavvy::Process(const Json& reply) {
  const std::vector<TrainingLine> before = g_TeamEquipBag.GetUniting();
  switch (reply["Action"].Int()) {
    case ACTION_INFO:
      if (!reply["Info"]) return;
      g_TeamEquipBag.InitUnitingData(reply["Info"]);
      TellLevelUp(before, g_TeamEquipBag.GetUniting());
      break;
    case ACTION_UPDATEINFO:
      g_TeamEquipBag.InitUnitingData(reply["Info"]);
      g_TrainPotentialPanel.OnInspireReturn(reply["isup"].As<std::optional<int>>());
      break;
    case ACTION_CEILING:
      MessageBoxPanel::ShowMessage(GameMessage("UnitingUpAdd"));
      return g_TrainUpperPanel.OnUpperReturn();
    case ACTION_ABILITYTOASCEND: return g_TrainPanel.OnTrianReturn();
    default: return;
  }
  g_TrainPanel.OnFreshTrain();
  if (g_EquipPanel) g_EquipPanel.RefreshPanel();
}
