// How a recommended line-up fights: against another one that is as good.
#include "data/template/bestteam.h"
#include "data/warriortables.h"
#include "demo/fight.h"
#include "host/scripthelp.h"
#include "network/msgstage.h"

namespace Demo {

namespace {

constexpr int SIMULATE = 65;

Side SideOf(const BestTeam& team) {
  constexpr Id kIdsOfCard = 10'000;
  Side side;
  for (int card : team.Warrid) {
    const double power = 1000.0 * Template::GetWarriorCardTemplate(card)->quality;
    side[int(side.size()) + 1] = {card * kIdsOfCard + 1, power};
  }
  return side;
}

const Answers simulate(STAGE, SIMULATE, [](Json ask) {
  auto* team = Find<BestTeam>(ask["entry"].Int());
  if (!team) return Refuse(ask);
  std::vector<const BestTeam*> others;
  for (const BestTeam& other : Rows<BestTeam>())
    if (other.entry != team->entry && other.entry % 10 == team->entry % 10) others.push_back(&other);
  const BestTeam& enemy = *AnyOf(others);
  Message fight = Fight(SideOf(*team), SideOf(enemy));
  fight["EnemyInfo"] = {{"Name", enemy.Title}};
  Reply(ask, {{"info", fight}});
});

}  // namespace

}  // namespace Demo
