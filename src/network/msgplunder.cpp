#include "network/msgplunder.h"

#include "data/constanttemplate.h"
#include "logic/counters.h"
#include "logic/plunder.h"

namespace {

const DailyCounter kCounters[] = {
    {"plunder", g_Plunder.plunderUse, [] { return ConstantTemplate.DailyMaxPlunderUse; }},
    {"buy_plunder", g_Plunder.buyPlunderUse},
};

}  // namespace

void CMsgPlunder::QuestBattleFinish(Id mine) {
  BeginEnd(BATTLE_FINISH).append("id", mine);
  SendMsg();
}
