/*
 * Picks the price by row position, not by `times`; later purchases keep the last price.
 */
#include "data/template/timesdiamondtemplate.h"

int Template::GetDiamondCost(Diamond_Cast_Type::Type kind, std::int64_t purchase) {
  auto& prices = FindAll<&TimesDiamondTemplate::type>(kind);
  return prices.empty() ? 0 : prices[std::clamp<std::int64_t>(purchase, 1, prices.size()) - 1]->diamond;
}
