#include "network/msggm.h"

#include "network/msgstage.h"

Request& CMsgGM::EnterStage(int stage) {
  Begin(0).append("Action", "34").append("stageid", stage);  // the server reads this one as a text
  constexpr int kFight = 60;
  return SendMsg().AlsoAnsweredBy(kFight, MSGTYPE::STAGE);
}
