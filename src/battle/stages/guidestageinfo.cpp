#include "battle/stages/guidestageinfo.h"

namespace {

constexpr int kCost = 4;  // rage of a skill

UnitInfo Somebody(int slot, int id, std::int64_t health) {
  UnitInfo unit;
  unit.allIndex = slot;
  unit.serverId = id;
  unit.hp = unit.maxHp = health;
  unit.angry = 8;
  return unit;
}

UnitInfo Hero(int slot, int card) {
  UnitInfo hero = Somebody(slot, card, 999'999);
  hero.isWarrior = true;
  hero.warriorEntry = card;
  hero.stars = 0;
  return hero;
}

UnitInfo Monster(int slot, int creature) {
  UnitInfo monster = Somebody(slot, creature, 7'244'100);
  monster.isUnDestroyCreature = true;
  monster.cretureEntry = creature;
  return monster;
}

HitEntry Strikes(int slot, std::int64_t damage, HitType::Type type = HitType::Hit) {
  HitEntry hit;
  hit.victimPos = slot;
  hit.hpChange = -damage;
  hit.hitType = type;
  return hit;
}

struct Cast {
  int slot, skill;
};

/// One casts, or two together, and all of it lands in one hit.
SubRound Act(int index, const std::vector<Cast>& casts, std::vector<HitEntry> hit) {
  Deed deed;
  for (auto [slot, skill] : casts) {
    Attacker& attacker = deed.attackers.emplace_back();
    attacker.pos = slot;
    attacker.attackerSkill = skill;
  }
  deed.attackers[0].angryChange = -kCost;
  deed.victims.push_back(std::move(hit));
  SubRound action;
  action.index = index;
  action.skill = std::move(deed);
  return action;
}

}  // namespace

GuideStageInfo::GuideStageInfo() {
  using enum HitType::Type;
  stageConfig = Find<StageTemplate>(kStage);
  mainHeroTeam[0].name = "玩家";
  mainHeroTeam[1].name = "墟";
  for (const UnitInfo& unit : {Hero(1, 25403), Hero(2, 25114), Hero(3, 25164), Monster(8, 10)})
    team[unit.allIndex] = unit;
  nextTeam = {Hero(4, 25053), Hero(5, 25043), Hero(6, 25153)};

  loopInfo = {{Act(1, {{1, 254002}}, {Strikes(8, 458'200)}), Act(2, {{2, 251102}}, {Strikes(8, 652'900)}),
               Act(3, {{3, 251602}}, {Strikes(8, 747'600)}),
               Act(4, {{8, 350202}}, {Strikes(1, 987'661), Strikes(2, 993'122, Crit), Strikes(3, 989'814)})},
              {Act(5, {{4, 250503}, {1, 254003}},
                   {Strikes(8, 206'710), Strikes(8, 213'658), Strikes(8, 209'220), Strikes(8, 243'650),
                    Strikes(8, 193'650), Strikes(8, 317'420, Crit), Strikes(8, 209'510)}),
               Act(6, {{5, 250403}, {2, 251103}}, {Strikes(8, 1'952'600)}),
               Act(7, {{6, 251503}, {3, 251603}}, {Strikes(8, 1'845'600)})}};
}
