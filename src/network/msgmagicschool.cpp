#include "network/msgmagicschool.h"

void CMsgMagicSchool::RequestFightFinish() {
  BeginEnd(FIGHT_FINISH);
  SendMsg();
}
