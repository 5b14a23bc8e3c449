#include "logic/pkrank.h"

#include "data/template/pkdefinetemplate.h"
#include "data/template/pksegmenttemplate.h"

namespace {

int Rule(int PkDefineTemplate::*column) {
  const auto* rules = Find<PkDefineTemplate>(1);
  return rules ? rules->*column : 0;
}

}  // namespace

std::string CPkRank::GetRankName() const {
  const auto* tier = FindBy<&PkSegmentTemplate::rank>(rank);
  return tier ? tier->name : "";
}

int CPkRank::GetDailyMatches() const { return Rule(&PkDefineTemplate::pkTimes); }
int CPkRank::GetWinScore() const { return Rule(&PkDefineTemplate::winScore); }
int CPkRank::GetLoserScore() const { return Rule(&PkDefineTemplate::loseScore); }

int CPkRank::GetWarriorCoutScore() const {
  using Rules = PkDefineTemplate;
  constexpr int Rules::*bonus[] = {&Rules::Warrior1, &Rules::Warrior2, &Rules::Warrior3, &Rules::Warrior4,
                                   &Rules::Warrior5};
  return HeroBattleCount >= 1 && HeroBattleCount <= std::ssize(bonus) ? Rule(bonus[HeroBattleCount - 1]) : 0;
}
