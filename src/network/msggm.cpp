#include "network/msggm.h"

Request& CMsgGM::EnterStage(int stage) {
  Begin(0).append("Action", "34").append("stageid", stage);  // the server reads this one as a text
  return SendMsg();
}
