/*
 * Looks up prices and weekday offers in the shop tables. Top-ups are identified by their price
 * alone, and both exchange lists go through OffersOf. LowerExchangeLimits differs from the rest in
 * that it changes shared settings in ConstantTemplate.
 */
#include "data/shoptables.h"

#include "data/constanttemplate.h"
#include "data/gamemessage.h"
#include "data/template/warriorsupchangelevel.h"

namespace {

/// Weekdays count from 1, and 0 is none yet; Sunday's rows have 0 or 7.
template <class Offer>
std::vector<const Offer*> OffersOf(int weekday) {
  // Comparing modulo 7 lets weekday 7 match rows with 0 or 7. Weekday 0 has to be excluded first,
  // or it would match Sunday's rows as well.
  std::vector<const Offer*> offers;
  for (const Offer& offer : Rows<Offer>())
    if (weekday > 0 && offer.day % 7 == weekday % 7) offers.push_back(&offer);
  return offers;
}

}  // namespace

namespace Template {

std::vector<int> GetChargeList() {
  std::vector<int> prices;
  for (const ChargeTemplate& product : Rows<ChargeTemplate>()) prices.push_back(product.rmb);
  return prices;
}

int GetDiamond(int rmb) {
  auto* row = FindBy<&ChargeTemplate::rmb>(rmb);
  return row ? row->diamond : 0;
}

std::string GetChargeName(int rmb) {
  auto* row = FindBy<&ChargeTemplate::rmb>(rmb);
  return row ? row->name : GameMessage("ChargeUnnamed", rmb);
}

int GetDiamondCost(Diamond_Cast_Type::Type kind, std::int64_t purchase) {
  auto& prices = FindAll<&TimesDiamondTemplate::type>(kind);
  // With prices 10, 20, 30, purchases 0 and 1 cost 10 and purchase 5 costs 30. The test for an
  // empty list must come first, because clamp is undefined when its upper bound is below the lower
  // one.
  return prices.empty() ? 0 : prices[std::clamp<std::int64_t>(purchase, 1, prices.size()) - 1]->diamond;
}

std::vector<const WarriorExchangeTemplate*> GetWarriorExchangeTemplate(int weekday) {
  return OffersOf<WarriorExchangeTemplate>(weekday);
}

std::vector<const WarrioSupchangetime*> GetNewWarrioSupchangetime(int weekday) {
  return OffersOf<WarrioSupchangetime>(weekday);
}

void LowerExchangeLimits() {
  for (auto& gate : Rows<WarriorSupchangelevel>()) {
    // Type 1 limits the level, any other type the VIP level. Limits only go down: repeating the
    // call changes nothing, but a table reloaded with higher levels does not raise them again.
    int& limit = gate.type == 1 ? ConstantTemplate.GachaExcueChangeLevelLimit
                                : ConstantTemplate.GachaExcueChangeVipLimit;
    limit = std::min(limit, gate.level);
  }
}

}  // namespace Template
