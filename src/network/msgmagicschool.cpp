#include "network/msgmagicschool.h"

#include "logic/counters.h"
#include "logic/magicschool.h"

namespace {

const Balance kQueue("magicqueue", g_MagicSchool.m_maxQueue);

}  // namespace

Request& CMsgMagicSchool::RequestFightFinish() { return Ask(FIGHT_FINISH); }
