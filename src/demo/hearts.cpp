#include "demo/hearts.h"

#include "data/constanttemplate.h"
#include "data/datadef.h"
#include "data/shoptables.h"
#include "demo/contests.h"
#include "demo/player.h"
#include "logic/lordmgr.h"

namespace Demo {

namespace {

struct Hearts {
  int points = 100;
  double from = 0;  ///< the next one is counted from then
  int bought = 0;   ///< today
};
Kept<Hearts> hearts("hearts");

Message Counted() {
  const double each = std::max(ConstantTemplate.HEART_RESTORE_FREQUENCY, 1);
  if (!hearts->from || hearts->from > Now()) hearts->from = Now();
  const double come = std::floor((Now() - hearts->from) / each);
  hearts->from += come * each;
  const int most = CLordMgr::HeartLimitAt(me->level, me->viplv);
  if (hearts->points < most) hearts->points = int(std::min<double>(hearts->points + come, most));
  return {{"HeartPoint", hearts->points}, {"awayendtime", hearts->from + each - Now()}};
}

const AtLogin tell([] {
  Send(ATTR, 1, Counted());
  Send(ATTR, 5, {{"data", {{"buyheart_times", hearts->bought}}}});
});
const AtNewDay begin([] { hearts->bought = 0; });

const Answers buy(ATTR, 30, [](Json ask) {
  const int price = Template::GetDiamondCost(Diamond_Cast_Type::BuyLordHeart, hearts->bought + 1);
  if (!Pay({{kDiamond, price, 0}})) return Refuse(ask);
  ++hearts->bought;
  Counted();
  hearts->points += ConstantTemplate.HEART_BUY_ONCE;
  Message answer = Counted();
  answer["buyheart_times"] = hearts->bought;
  Reply(ask, answer);
});

}  // namespace

bool PayHearts(int points) {
  Counted();
  if (hearts->points < points) return false;
  hearts->points -= points;
  EarnPoints(AllActivityType::ExpeditionMan, points);
  Send(ATTR, 1, Counted());
  return true;
}

void GiveHearts(int points) {
  Counted();
  hearts->points += points;
  Send(ATTR, 1, Counted());
}

}  // namespace Demo
