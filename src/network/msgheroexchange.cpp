#include "network/msgheroexchange.h"

#include "logic/heroexchange.h"

/// The same number also tells what day it is.
Request& CMsgHeroExchange::RequestWarriorExchange(int card) {
  return Ask(ACTION_WARRIOR_EXCHANGE, "warid", card).AnsweredIf([](const Json& reply) {
    return !reply["day"];
  });
}
Request& CMsgHeroExchange::CreateExcueChangeMsg(int card) {
  return Ask(ACTION_WARRIOR_NEWRECYCLEEXCUESCHANGE, "warId", card);
}

void CMsgHeroExchange::Process(const Json& reply) {
  // The server counts the last day of the seven as 0.
  if (int day = 0; Read(reply["day"], day)) g_HeroExchange.day = day >= 1 && day <= 7 ? day : 7;
}

void CMsgHeroExchange::OnNewDay() { g_HeroExchange.NextDay(); }
