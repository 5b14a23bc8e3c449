// What is for sale: for money, for diamonds, and in the exchange of heroes.
#pragma once

#include "data/template/chargetemplate.h"
#include "data/template/timesdiamondtemplate.h"
#include "data/template/warriorexchangetemplate.h"
#include "data/template/warriosupchangetime.h"

namespace Template {

/// The prices of all that can be topped up, in yuan.
std::vector<int> GetChargeList();
/// Diamonds for a price; 0 when nothing costs that much.
int GetDiamond(int rmb);
/// What the host's purchase channel calls the thing that costs this.
std::string GetChargeName(int rmb);

/// The price of a purchase, counted from 1. All that lie past the table's last one cost what that one costs.
int GetDiamondCost(Diamond_Cast_Type::Type kind, std::int64_t purchase);

// What the exchange of heroes offers on a weekday, 1 to 7.
std::vector<const WarriorExchangeTemplate*> GetWarriorExchangeTemplate(int weekday);
std::vector<const WarrioSupchangetime*> GetNewWarrioSupchangetime(int weekday);

/// Lowers the settings by which windows ask who may exchange heroes to the lowest levels of the table.
void LowerExchangeLimits();

}  // namespace Template
