#include "demo/fight.h"

#include "data/template/creaturetemplate.h"
#include "demo/heroes.h"
#include "demo/player.h"
#include "host/scripthelp.h"
#include "logic/hero.h"

namespace Demo {

namespace {

constexpr int kRage = 4;  ///< what the rage skill takes
enum Hit { Normal, Dodge, Critical, Block };

struct Unit {
  int slot;
  Id id;
  bool isCreature;
  double attack;
  std::int64_t life, most;
  int rage = 0;

  bool IsOwn() const { return slot <= 6; }
  /// Skills are numbered by character; monsters share those of six kinds.
  int Skill(int number) const {
    int character = isCreature ? 3501 + int(id - 1) % 10 % 6 : int(id / 100'000);
    return character * 100 + number;
  }
};

class Battle {
 public:
  Battle(const Side& own, const Side& enemies) {
    for (auto [slot, fighter] : own) Enter(slot, fighter);
    for (auto [slot, fighter] : enemies) Enter(slot + 6, fighter);
  }

  Message Decide(int rounds) {
    Message team, fight;
    for (const Unit& unit : units)
      team[std::to_string(unit.slot)] = {{"id", unit.id}, {"HP", unit.life}, {"Gas", unit.rage}};
    int turn = 0;
    for (int round = 1; round <= rounds && Lives(true) && Lives(false); ++round) {
      Message turns;
      for (Unit& unit : units)
        if (unit.life > 0 && Lives(!unit.IsOwn())) turns[std::to_string(++turn)] = {Strike(unit)};
      fight[std::to_string(round)] = turns;
    }
    Message left;
    for (const Unit& unit : units) left[std::to_string(unit.slot)] = unit.life;
    return {{"Team", team}, {"Fight", fight}, {"Winer", Lives(false) ? 0 : 1}, {"LeftHPs", left}};
  }

 private:
  std::vector<Unit> units;  // in the order in which they strike

  void Enter(int slot, const Fighter& fighter) {
    auto life = std::int64_t(fighter.power * 2 + 50);
    bool isCreature = Find<CreatureTemplate>(fighter.id) != nullptr;
    units.push_back({slot, fighter.id, isCreature, fighter.power * 0.3 + 10, life, life, isCreature ? 0 : 2});
    std::ranges::stable_sort(units, std::greater(), &Unit::attack);
  }

  bool Lives(bool own) const {
    return std::ranges::any_of(units, [&](const Unit& unit) { return unit.IsOwn() == own && unit.life > 0; });
  }

  /// The first who stands opposite, then the others.
  std::vector<Unit*> Targets(const Unit& attacker, std::size_t most) {
    std::vector<Unit*> targets;
    for (Unit& unit : units)
      if (unit.IsOwn() != attacker.IsOwn() && unit.life > 0) targets.push_back(&unit);
    std::ranges::sort(targets, {}, &Unit::slot);
    if (targets.size() > most) targets.resize(most);
    return targets;
  }

  Message Strike(Unit& unit) {
    bool rages = unit.rage >= kRage;
    int rage = rages ? -kRage : 2;
    unit.rage += rage;
    boost::json::array hits;
    for (Unit* target : Targets(unit, rages ? 3 : 1)) {
      auto chance = ScriptHelp::RangeInt(1, 100);
      Hit kind = chance <= 5 ? Dodge : chance <= 12 ? Block : chance <= 30 ? Critical : Normal;
      constexpr double strength[] = {1, 0, 1.6, 0.5};
      auto damage = std::int64_t(unit.attack * (rages ? 1.3 : 1) * strength[kind] *
                                 double(ScriptHelp::RangeInt(90, 110)) / 100);
      target->life = std::max<std::int64_t>(target->life - damage, 0);
      target->rage = std::min(target->rage + 1, 8);
      Message hit{{"Pos", target->slot}, {"HP", -damage}, {"SpecialType", int(kind)}, {"Gas", 1}};
      if (hits.empty()) hit["MainTarget"] = 1;
      hits.push_back(hit);
    }
    Message attacker{{"Skill", unit.Skill(rages ? 2 : 1)}, {"Gas", rage}};
    return {{"Main", {{std::to_string(unit.slot), attacker}}}, {"Target", boost::json::array{hits}}};
  }
};

}  // namespace

Side OwnTeam() {
  Side side;
  int slot = 0;
  for (Id id : MainTeam()) {
    ++slot;
    // The client knows by now how strong he is; nobody needs to know it twice.
    if (WarriorPtr hero = g_Hero.GetWarrior(id)) side[slot] = {id, hero->GetBattleWithHeroTemp()};
  }
  return side;
}

Side Monsters(const std::vector<int>& kinds, double power) {
  Side side;
  double shares = 0;
  for (std::size_t i = 0; i < kinds.size() && i < 6; ++i) shares += i ? 1 : 2;
  for (std::size_t i = 0; i < kinds.size() && i < 6; ++i) side[int(i) + 1] = {kinds[i], power * (i ? 1 : 2) / shares};
  return side;
}

Message Fight(const Side& own, const Side& enemies, int rounds) {
  Message fight = Battle(own, enemies).Decide(rounds);
  fight["MineInfo"] = {{"Name", me->nickname}, {"id", me->user_id}, {"MainID", me->profession}};
  return fight;
}

bool IsWon(const Message& fight) { return fight.at("Winer") == 1; }

}  // namespace Demo
