#include "network/msgstage.h"

#include "logic/hero.h"

namespace {

enum Action { RAID = 10 };

}  // namespace

void CMsgStage::CreateRaid(int count) {
  Begin(RAID).append("repid", g_Hero.idStage).append("count", count);
  SendMsg();
}
