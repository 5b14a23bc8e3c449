#include "network/msgsecretarea.h"

#include "data/constanttemplate.h"
#include "logic/counters.h"
#include "logic/secretarea.h"

namespace {

const DailyCounter kLoots("plunder_num", g_SecretArea.m_plunderTimes,
                          [] { return ConstantTemplate.SecretPlunderTotle; });

}  // namespace

Request& CMsgSecretArea::RequestAllInfo() { return Ask(SECRET_ALL_INFO); }

Request& CMsgSecretArea::RequestBuyLootTimes() { return Ask(SECRET_BUY_LOOT); }

void CMsgSecretArea::Process(const Json& reply) {
  switch (reply["Action"].Int()) {
    case SECRET_BUY_LOOT:
      Take(reply, "buy_num", g_SecretArea.m_buyPlunderTimes);
      Take(reply, "hang_up_team", g_SecretArea.hangUpTeam);
      Take(reply, "defence_team", g_SecretArea.defenceTeam);
      break;
  }
}

void CMsgSecretArea::OnNewDay() { g_SecretArea.m_buyPlunderTimes = 0; }
