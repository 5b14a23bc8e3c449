#include "logic/expedition.h"

#include <algorithm>

#include "data/datadef.h"
#include "logic/counters.h"
#include "logic/welfactivitymgr.h"

CExpeditionMgr g_ExpeditionMgr;
CLEARED_AT_LOGIN(g_ExpeditionMgr);

namespace {

const DailyCounter kMade("expedition", g_ExpeditionMgr.expeditionTimes);

}  // namespace

int CExpeditionMgr::GetExpeditionRestCount() const {
  int allowed = g_WelfActivityMgr.IsBuyCardLeastOnce(WelfCard_Type::Ultimate) ? 2 : 1;
  return std::clamp(allowed - expeditionTimes, 0, allowed);
}
