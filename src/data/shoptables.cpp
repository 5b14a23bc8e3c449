#include "data/shoptables.h"

#include "data/constanttemplate.h"
#include "data/template/warriorsupchangelevel.h"

namespace Template {

const std::vector<const WarriorExchangeTemplate*>& GetWarriorExchangeTemplate(int weekday) {
  return FindAll<&WarriorExchangeTemplate::day>(weekday % 7);
}

const std::vector<const WarrioSupchangetime*>& GetNewWarrioSupchangetime(int weekday) {
  return FindAll<&WarrioSupchangetime::day>(weekday % 7);
}

void LowerExchangeLimits() {
  for (auto& gate : Rows<WarriorSupchangelevel>()) {
    int& limit = gate.type == 1 ? ConstantTemplate.GachaExcueChangeLevelLimit
                                : ConstantTemplate.GachaExcueChangeVipLimit;
    limit = std::min(limit, gate.level);
  }
}

}  // namespace Template
