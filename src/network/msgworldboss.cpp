#include "network/msgworldboss.h"

void CMsgWorldBoss::RequestFightOver() {
  BeginEnd(ACTION_FIGHT_OVER);
  SendMsg();
}
