/*
 * Keeps the last reply of the server for each kind of event and works out its tiers from that and
 * the template tables. Tiers() is the one place where claims and progress are weighed;
 * IsClaimable(), IsOn() and, through it, Variant() build on its result. The time left is not part
 * of a record: Set() hands it to g_WelfActivityMgr, and IsOn() asks for it there.
 */
#include "logic/chargeevents.h"

#include <algorithm>

#include "data/itemtables.h"
#include "data/template/activeusediamondtemplate.h"
#include "data/template/chargeawardtemplate.h"
#include "data/template/chargefestivaltemplate.h"
#include "lib/lookup.h"
#include "logic/hero.h"
#include "logic/welfactivitymgr.h"
#include "logic/welfaretabs.h"

CChargeEvents g_ChargeEvents;
CLEARED_AT_LOGIN(g_ChargeEvents);

namespace {

using namespace ActivityType;

WelfareTab TabOf(int type, int event) {
  // IsClaimable() looks at the tiers only, so the time is asked for as well; otherwise an
  // unclaimed tier would still count after the end.
  auto lasts = [event] { return g_WelfActivityMgr.GetEventTime(event) > 0; };
  return {type, [event] { return g_ChargeEvents.IsOn(event); },
          [=] { return lasts() && g_ChargeEvents.IsClaimable(event); }, lasts};
}

const WelfareTab kTabs[] = {
    TabOf(WELF_TYPE::TotalCharge, TotalCharge),
    TabOf(WELF_TYPE::ChargeSingle, SingleCharge),
    {WELF_TYPE::HolidayCharge, [] { return g_WelfActivityMgr.GetEventTime(Holiday) > 0; },
     [] { return g_ChargeEvents.IsClaimable(Holiday); }},
    {WELF_TYPE::ChargeHappy, [] { return g_WelfActivityMgr.GetEventTime(ChargeHappy) > 0; }},
    {WELF_TYPE::chargeReturn, [] { return g_WelfActivityMgr.GetEventTime(ChargeReturn) > 0; }},
};

}  // namespace

void CChargeEvents::Set(int kind, const Json& reply) {
  const double remain = reply["remain"].Number();
  g_WelfActivityMgr.SetEventTime(kind, remain);
  if (kind == Holiday && remain <= 0) return;  // what he has reached can still be seen
  // The record is replaced as a whole, so claims and counts from an earlier reply do not survive.
  Record& record = records[kind] = {};
  record.type = int(reply["type"].Int(1));
  if (kind == SingleCharge) record.counts = reply["list"].As<std::map<int, Charges>>();
  const bool isSpending = kind == DiamondTotal;
  record.total = reply["data"][isSpending ? "diamond" : "total"].Int();
  record.list = reply["data"][isSpending ? "prize" : "list"].As<std::set<int>>();
}

std::vector<ChargeTier> CChargeEvents::Tiers(int kind) const {
  std::vector<ChargeTier> tiers;
  auto found = records.find(kind);
  if (found == records.end()) return tiers;
  const Record& record = found->second;
  // For tiers that can be claimed once. `key` is what the server lists as claimed: the threshold
  // for charges, the place for spent diamonds. With a total of 300 and 100 already claimed, the
  // tier of 100 has 0 left, while that of 500 has 1 left but is not claimable yet.
  auto add = [&](int rmb, const std::string& desc, const Items& reward, int key) {
    const bool isClaimed = record.list.contains(key);
    tiers.push_back(
        {rmb, desc, reward, record.total, 1, isClaimed ? 0 : 1, !isClaimed && record.total >= rmb});
  };
  if (kind == Holiday)
    for (auto* row : FindAll<&chargefestivalTemplate::type>(record.type))
      add(row->rmb, row->desc, row->items, row->rmb);
  else if (kind == DiamondTotal)
    for (auto* row : FindAll<&ActiveUseDiamondTemplate::type>(record.type))
      add(row->diamond, row->desc, Template::GetRewardItems(row->reward, g_Hero.GetLevel()), row->pos);
  else
    for (auto* row : FindAll<&ChargeAwardTemplate::type, &ChargeAwardTemplate::type1>(kind, record.type)) {
      if (kind == TotalCharge) {
        add(row->num, row->desc, row->reward, row->num);
        continue;
      }
      // Single charges count per amount and can be claimed repeatedly, once for each charge up to
      // row->times. With times 3, 5 charges and 2 claims, 1 is left and claimable, as 2 < min(5,
      // 3). With 2 charges and 2 claims, 1 is left but needs another charge.
      const Charges charges = ValueAt(record.counts, row->num);
      tiers.push_back({row->num, row->desc, row->reward, charges.curtimes, row->times,
                       std::max(row->times - charges.gettimes, 0),
                       charges.gettimes < std::min(charges.curtimes, row->times)});
    }
  return tiers;
}

bool CChargeEvents::IsClaimable(int kind) const {
  return std::ranges::any_of(Tiers(kind), &ChargeTier::isClaimable);
}

bool CChargeEvents::IsOn(int kind) const {
  return g_WelfActivityMgr.GetEventTime(kind) > 0 &&
         std::ranges::any_of(Tiers(kind), [](const ChargeTier& tier) { return tier.left > 0; });
}

// at() finds its record here: IsOn() is true only if Tiers() gave something, and without a record
// it gives nothing.
int CChargeEvents::Variant(int kind) const { return IsOn(kind) ? records.at(kind).type : 0; }
