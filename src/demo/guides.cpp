// The tutor. His server keeps which tutorials the player has finished, and sees to it that he finds what they ask for.
#include <set>

#include "data/constanttemplate.h"
#include "data/template/equiptemplate.h"
#include "data/template/gemuptemplate.h"
#include "data/template/warriorbreaktemplate.h"
#include "demo/deeds.h"
#include "demo/equip.h"
#include "demo/player.h"

namespace Demo {

namespace {

const Answers finish(ATTR, 19, [](Json ask) {
  if (!HasFinished(ask["id"].As<int>())) me->guide.push_back(ask["id"].As<int>());
  Message answer{{"id", ask["id"].Int()}};
  if (ask["stop"].Bool()) answer["stop"] = true;
  Reply(ask, answer);
});

/// What the player finds when a level brings the tutorial that asks for it.
const struct {
  int guide;
  const int& level;
  void (*lay)();
} kPresents[] = {
    {2, ConstantTemplate.EquipOpenLv,
     [] {
       constexpr int kWeapon = 9;
       AddPiece(MakePiece(FindBy<&EquipTemplate::pos>(kWeapon)->entry));
     }},
    {8, ConstantTemplate.SmeltOpenLv,
     [] {
       constexpr int kTwoLots = 12;
       for (int i = 0; i < kTwoLots; ++i) AddPiece(MakePiece(AnyPiece(1, 2)));
       GainSmeltingPoints(50);  // for whatever is offered at the forge
     }},
    {18, ConstantTemplate.EquipAdvancedOpenLv, [] { Give({{ConstantTemplate.EquipAdvanceProp[0], 5}}); }},
    {15, ConstantTemplate.GamOpenLv,
     [] {
       const GemUpTemplate* first = FindBy<&GemUpTemplate::level>(1);
       Give({{first->gem, 2}, {kGold, first->gold}});
     }},
    {32, ConstantTemplate.HeroBreakOpenLv,
     [] { Give({{kGold, FindBy<&WarriorBreakTemplate::breaktimes>(1)->glod}}); }},
    {81, ConstantTemplate.WarriorMechOpenLv,
     [] {
       constexpr Id kPlainMech = 70201;
       Give({{kPlainMech, 1}});
     }},
};

struct Tutor {
  std::set<int> ready;  ///< the tutorials for which something has been laid
};
Kept<Tutor> tutor("tutor");

const AtDeed prepare([](int, int) {
  for (const auto& [guide, level, lay] : kPresents)
    if (me->level >= level && !HasFinished(guide) && tutor->ready.insert(guide).second) lay();
});

}  // namespace

bool HasFinished(int guide) { return std::ranges::find(me->guide, guide) != me->guide.end(); }

}  // namespace Demo
