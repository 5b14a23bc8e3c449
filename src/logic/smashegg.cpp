#include "logic/smashegg.h"

#include "logic/bagmgr.h"
#include "logic/welfactivitymgr.h"
#include "logic/welfaretabs.h"

CSmashEgg g_SmathEgg;
CLEARED_AT_LOGIN(g_SmathEgg);

namespace {

bool IsOn() { return g_WelfActivityMgr.GetEventTime(ActivityType::SmathEgg) > 0; }

const WelfareTab kTab(WELF_TYPE::SmashEgg, IsOn,
                      [] { return IsOn() && g_bagMgr.GetItemCount(CSmashEgg::kHammer) > 0; });

}  // namespace

void CSmashEgg::SetInfo(const Json& reply) {
  const bool wasOn = IsOn();
  g_WelfActivityMgr.SetEventTime(ActivityType::SmathEgg, reply["remain"].Number());
  type = reply["type"].As<int>();
  senttimes = reply["data"]["senttimes"].As<std::int64_t>();
  broken = reply["data"]["egg"].As<std::map<int, Item>>();
  if (!wasOn || !IsOn()) smashEggNotices.clear();
}
