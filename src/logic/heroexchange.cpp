#include "logic/heroexchange.h"

#include "data/constanttemplate.h"
#include "logic/counters.h"

CHeroExchange g_HeroExchange;
CLEARED_AT_LOGIN(g_HeroExchange);

namespace {

const DailyCounter kLeft("sup_exchange_num", g_HeroExchange.supretickExcue,
                         [] { return ConstantTemplate.WarriorExcueChangeLimitCount; });

}  // namespace
