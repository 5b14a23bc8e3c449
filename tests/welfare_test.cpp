// The rewards, prices and boards of events: what they name exists, and their steps rise.
#include <set>

#include "data/datadef.h"
#include "data/template/activeallpersontemplate.h"
#include "data/template/activeallranktemplate.h"
#include "data/template/activeeverydaydiamondtemplate.h"
#include "data/template/activeexchangetemplate.h"
#include "data/template/activelychargeparadetemplate.h"
#include "data/template/activelychargetemplate.h"
#include "data/template/activescoretemplate.h"
#include "data/template/activestaminatemplate.h"
#include "data/template/activeusediamondtemplate.h"
#include "data/template/chargeawardtemplate.h"
#include "data/template/chargerebatetemplate.h"
#include "data/template/checkintemplate.h"
#include "data/template/festivaldaytemplate.h"
#include "data/template/fundbluktemplate.h"
#include "data/template/growthfundtemplate.h"
#include "data/template/openawardtemplate.h"
#include "data/template/paradetemplate.h"
#include "data/template/saleothertemplate.h"
#include "data/template/saletemplate.h"
#include "data/template/welfareactivitytemplate.h"
#include "data/template/welfaretemplate.h"
#include "tabletest.h"

namespace {

class Welfare : public TableTest {
 protected:
  /// Within a variant of the event each step asks for more than the one before, and pays a reward.
  template <auto Step>
  void StepsRiseAndPay() {
    using Row = decltype(detail::RowOf(Step));
    // The last step seen in each variant. A new variant starts at 0, so its first step must
    // already be above zero.
    std::map<int, int> before;
    for (const Row& row : Rows<Row>()) {
      // The exchange hands back the step before and stores the present one. Steps of 100, 300, 300
      // fail at the third, since equal is not more.
      EXPECT_GT(row.*Step, std::exchange(before[row.type], row.*Step)) << reflect::NameOf<Row>() << row.entry;
      Pays(row.reward, row.desc);
    }
    // A table without rows would pass the loop unseen.
    EXPECT_FALSE(before.empty());
  }

  template <class Row>
  void TellsTheDiscount() {
    // The text must end with the price in tenths of the old one, as 折 is counted. 300 diamonds
    // instead of 500 are 300 * 10.0 / 500 = 6, and 340 instead of 400 are 8.5; the 10.0 keeps the
    // fraction.
    for (const Row& pack : Rows<Row>()) {
      std::string tenths = " " + NumberText(pack.diamond * 10.0 / pack.costPrice) + " [-]折";
      EXPECT_TRUE(pack.desc.ends_with(tenths)) << pack.desc << tenths;
    }
  }
};

}  // namespace

TEST_F(Welfare, EventsPayForEveryStep) {
  StepsRiseAndPay<&ActiveUseDiamondTemplate::diamond>();
  StepsRiseAndPay<&ActiveEverydayDiamondTemplate::diamond>();
  StepsRiseAndPay<&ActiveStaminaTemplate::stamina>();
  StepsRiseAndPay<&ChargeRebateTemplate::rmb>();
  TellsTheDiscount<SaleTemplate>();
  TellsTheDiscount<SaleOtherTemplate>();

  std::set<std::tuple<int, int, int>> tiers;
  // An insertion that finds the same three numbers in the set reports false, so two tiers that
  // could not be told apart are caught.
  for (auto& tier : Rows<ChargeAwardTemplate>())
    EXPECT_TRUE(tiers.emplace(tier.type1, tier.type, tier.num).second)
        << "claimed by its amount, " << tier.desc;
  // Looking a row up by its own type and days must lead back to that very row. If two rows shared
  // the pair, one of them would get the address of the other.
  for (auto& day : Rows<ActivelyChargeTemplate>())
    EXPECT_EQ(
        (FindBy<&ActivelyChargeTemplate::type, &ActivelyChargeTemplate::openDays>(day.type, day.openDays)),
        &day);
  // The last row of each variant has to reach down to rank 1000, so that nobody up to there falls
  // out of the table.
  for (int variant = 1; variant <= 7; ++variant)
    EXPECT_EQ(FindAll<&ActivelyChargeParadeTemplate::type>(variant).back()->rank, 1000) << variant;
  EXPECT_EQ((FindAll<&ParadeTemplate::active, &ParadeTemplate::type>(2, 1).size()), 11u);
}

TEST_F(Welfare, ContestsHaveStepsPlacesAndRules) {
  for (int contest = AllActivityType::GlodMan; contest <= AllActivityType::ResrechMan; ++contest) {
    auto& steps = FindAll<&ActiveAllPersonTemplate::activetype>(contest);
    // With less_equal the order has to be strict: 10, 20, 20 counts as unsorted, so no two steps
    // may ask for the same score.
    EXPECT_TRUE(std::ranges::is_sorted(steps, std::less_equal{}, &ActiveAllPersonTemplate::score)) << contest;
    EXPECT_EQ(FindAll<&ActiveAllRankTemplate::activetype>(contest).size(), 10u);
    // The place of the row is the number of the contest, so a row inserted in between would give
    // contests the rules of others.
    EXPECT_EQ(RowAt<ActiveScoreTemplate>(contest)->activetype, contest);
    EXPECT_TRUE((FindBy<&WelfareTemplate::interface, &WelfareTemplate::activeType>(2, contest))) << contest;
  }
  HaveRows<WelfareActivityTemplate, ActiveExchangeTemplate>();
}

TEST_F(Welfare, DaysAreWhole) {
  // Every month has 31 rows, even the short ones, which makes 372 pairs that must be found.
  for (int month = 1; month <= 12; ++month)
    for (int day = 1; day <= 31; ++day) {
      auto* gift = FindBy<&CheckInTemplate::month, &CheckInTemplate::day>(month, day);
      // Fatal, because the next line reads the row.
      ASSERT_TRUE(gift) << month << " " << day;
      // A day that names a VIP level doubles its gift; any other day counts once.
      EXPECT_EQ(gift->ratio, gift->viplv ? 2 : 1);
    }
  for (int day = 1; day <= 7; ++day) {
    EXPECT_EQ(RowAt<OpenAwardTemplate>(day)->entry, day);
    EXPECT_TRUE((FindBy<&FestivalDayTemplate::type, &FestivalDayTemplate::days>(1, day)));
  }
  // Equal neighbours are allowed here and below, unlike with the scores of the contests.
  EXPECT_TRUE(std::ranges::is_sorted(Rows<GrowthFundTemplate>(), {}, &GrowthFundTemplate::level));
  EXPECT_TRUE(std::ranges::is_sorted(Rows<FundBlukTemplate>(), {}, &FundBlukTemplate::nums));
}
