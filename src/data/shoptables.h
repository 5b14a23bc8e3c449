// What the exchange of heroes offers, and to whom.
#pragma once

#include "data/template/warriorexchangetemplate.h"
#include "data/template/warriosupchangetime.h"

namespace Template {

// The offers of a weekday, 1 to 7.
std::vector<const WarriorExchangeTemplate*> GetWarriorExchangeTemplate(int weekday);
std::vector<const WarrioSupchangetime*> GetNewWarrioSupchangetime(int weekday);

/// Lowers the settings by which windows ask who may exchange heroes to the lowest levels of the table.
void LowerExchangeLimits();

}  // namespace Template
