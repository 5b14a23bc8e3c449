/*
 * Keeps the state of the hero draws in g_Draws and resets it each new day.
 */
#include "network/msgegg.h"

#include "logic/counters.h"
#include "logic/draws.h"

namespace {

const DailyCounter kHeat("egghot", g_Draws.eggHot);

void SetEggTime(int diaover, int isTen) {
  g_Draws.diaover = diaover;
  g_Draws.isTen = isTen;
}

}  // namespace

void CMsgEgg::Process(const Json& reply) {
  // A missing field counts as 1.
  if (reply["Action"].Int() == TIME) SetEggTime(reply["diaover"].Int(1) != 0, reply["isTen"].Int(1) != 0);
}

void CMsgEgg::OnNewDay() { SetEggTime(0, 0); }
