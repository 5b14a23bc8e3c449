#include "logic/continuouscharge.h"

#include <algorithm>

#include "data/template/activelychargetemplate.h"
#include "lib/clock.h"
#include "logic/welfactivitymgr.h"
#include "logic/welfaretabs.h"

CContinuousCharge g_ContineCharge;
CLEARED_AT_LOGIN(g_ContineCharge);

namespace {

using Row = ActivelyChargeTemplate;
constexpr double kDay = 86400;

const WelfareTab kTab(
    WELF_TYPE::CoutinueCharge, [] { return g_WelfActivityMgr.GetNewCoutinueTime() > 0; },
    [] {
      return (!g_ContineCharge.isGet && g_ContineCharge.IsTodayHasCharge()) || g_ContineCharge.IsHasBoxGet();
    });

}  // namespace

void CContinuousCharge::SetInfo(const Json& reply) {
  Json data = reply["data"];
  *this = {.type = reply["type"].As<int>(),
           .openDays = reply["openday"].As<int>(),
           .days = data["days"].As<int>(),
           .rmb = data["rmb"].Int(),
           .isGet = data["isget"].Int() == 1,
           .lasttime = data["lasttime"].Number(),
           .coutineGets = data["continueGet"].As<std::set<int>>()};
}

const Row* CContinuousCharge::Today() const { return FindBy<&Row::type, &Row::openDays>(type, openDays); }

std::vector<const Row*> CContinuousCharge::Boxes() const {
  std::vector<const Row*> boxes;
  if (const Row* today = Today())
    for (const Row* row : FindAll<&Row::type, &Row::block>(type, today->block))
      if (!row->conPrice.empty()) boxes.push_back(row);
  return boxes;
}

bool CContinuousCharge::IsTodayHasCharge() const {
  const Row* today = Today();
  return today && g_WelfActivityMgr.GetNewCoutinueTime() > 0 && rmb > 0 && rmb >= today->rmb &&
         lasttime > 0 && Time.GetServerTime() - lasttime <= kDay;
}

bool CContinuousCharge::IsBoxReady(const Row& box) const {
  return days >= box.days && !coutineGets.contains(box.days);
}

bool CContinuousCharge::IsHasBoxGet() const {
  return g_WelfActivityMgr.GetNewCoutinueTime() > 0 &&
         std::ranges::any_of(Boxes(), [this](const Row* box) { return IsBoxReady(*box); });
}

/// After its last day the event is over.
void CContinuousCharge::NextDay() {
  rmb = 0;
  isGet = false;
  ++openDays;
  if (type && !Today()) g_WelfActivityMgr.SetEventTime(ActivityType::ContinuousChare, 0);
}
