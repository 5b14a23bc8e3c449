#include "logic/purchases.h"

#include "logic/counters.h"

CPurchases g_Purchases;
CLEARED_AT_LOGIN(g_Purchases);

namespace {

const DailyCounter kPurchases[] = {
    {"buy_stamina", g_Purchases.stamina},
    {"buy_endurance", g_Purchases.endurance},
    {"buy_skill_point", g_Purchases.skillPoints},
    {"buy_goldnum", g_Purchases.gold},
};

}  // namespace
