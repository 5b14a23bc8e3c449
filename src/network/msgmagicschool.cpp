#include "network/msgmagicschool.h"

#include "logic/counters.h"
#include "logic/magicschool.h"

namespace {

const Balance kQueue("magicqueue", g_MagicSchool.m_maxQueue);

}  // namespace

void CMsgMagicSchool::RequestFightFinish() {
  BeginEnd(FIGHT_FINISH);
  SendMsg();
}
