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

Request& CMsgPlunder::QuestBattleFinish(Id mine) { return Ask(BATTLE_FINISH, "id", mine); }
