#include "data/template/timesdiamondtemplate.h"

int Template::GetDiamondCost(Diamond_Cast_Type::Type kind, int purchase) {
  auto& prices = FindAll<&TimesDiamondTemplate::type>(kind);
  return prices.empty() ? 0 : prices[std::clamp<int>(purchase, 1, prices.size()) - 1]->diamond;
}
