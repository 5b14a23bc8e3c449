#include "logic/funds.h"

#include <algorithm>

#include "data/template/fundbluktemplate.h"
#include "data/template/growthfundtemplate.h"
#include "logic/hero.h"

GrowthFund g_GrowthFund;
CLEARED_AT_LOGIN(g_GrowthFund);
GroupBuy g_GoupBuy;
CLEARED_AT_LOGIN(g_GoupBuy);

bool GrowthFund::HasDot() const {
  if (!bought) return reminds;
  return std::ranges::any_of(Rows<GrowthFundTemplate>(), [this](const GrowthFundTemplate& row) {
    return row.level <= g_Hero.GetLevel() && !info.contains(row.id);
  });
}

bool GrowthFund::HasAnythingLeft() const {
  return !bought || std::ranges::any_of(Rows<GrowthFundTemplate>(), [this](const GrowthFundTemplate& row) {
    return !info.contains(row.id);
  });
}

bool GroupBuy::HasDot() const {
  return g_GrowthFund.bought &&
         std::ranges::any_of(Rows<FundBlukTemplate>(), [this](const FundBlukTemplate& row) {
           return row.nums <= chargeNums && !bluk.contains(row.pos);
         });
}

bool GroupBuy::HasAnythingLeft() const {
  return !g_GrowthFund.bought ||
         std::ranges::any_of(Rows<FundBlukTemplate>(),
                             [this](const FundBlukTemplate& row) { return !bluk.contains(row.pos); });
}
