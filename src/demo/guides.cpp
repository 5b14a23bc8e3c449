// The tutor. His server keeps which tutorials the player has finished, and sees to it that he finds what they ask for.
#include <set>

#include "data/constanttemplate.h"
#include "data/template/equiptemplate.h"
#include "data/template/gemuptemplate.h"
#include "data/template/guidetemplate.h"
#include "data/template/warriorbreaktemplate.h"
#include "data/warriortables.h"
#include "demo/deeds.h"
#include "demo/equip.h"
#include "demo/heroes.h"
#include "demo/player.h"

namespace Demo {

namespace {

const Answers finish(ATTR, 19, [](Json ask) {
  if (!HasFinished(ask["id"].As<int>())) me->guide.push_back(ask["id"].As<int>());
  Message answer{{"id", ask["id"].Int()}};
  if (ask["stop"].Bool()) answer["stop"] = true;
  Reply(ask, answer);
});

constexpr int kSmelting = 8, kSlots = 9;

/// What the player finds when a level brings the tutorial that asks for it.
const struct {
  int guide;
  const int& level;
  void (*lay)();
} kPresents[] = {
    {2, ConstantTemplate.EquipOpenLv,
     [] {
       for (int slot = 1; slot <= kSlots; ++slot)
         AddPiece(MakePiece(FindBy<&EquipTemplate::pos, &EquipTemplate::quality>(slot, 2)->entry));
     }},
    {kSmelting, ConstantTemplate.SmeltOpenLv,
     [] {
       constexpr int kTwoLots = 12;
       for (int i = 0; i < kTwoLots; ++i) AddPiece(MakePiece(AnyPiece(1, 1)));
       GainSmeltingPoints(50);  // for whatever is offered at the forge
     }},
    {18, ConstantTemplate.EquipAdvancedOpenLv,
     [] {
       Give({{ConstantTemplate.EquipAdvanceProp[0], 5}});
     }},
    {15, ConstantTemplate.GamOpenLv,
     [] {
       const GemUpTemplate* first = FindBy<&GemUpTemplate::level>(1);
       Give({{first->gem, 2}, {kGold, first->gold}});
     }},
    {32, ConstantTemplate.HeroBreakOpenLv,
     [] {
       // Whoever is the first of his team can be broken.
       Items most;
       for (Id hero : MainTeam())
         if (auto* first = Template::GetHeroBreak(Template::GetWarriorNewTypeId(hero), 1);
             first && (most.empty() || first->glod > most.back().count))
           most = first->item, most.push_back({kGold, first->glod});
       Give(most);
     }},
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

const AtDeed prepare([] {
  for (const auto& [guide, level, lay] : kPresents)
    if (me->level >= level && !HasFinished(guide) && tutor->ready.insert(guide).second) lay();
});

}  // namespace

bool HasFinished(int guide) { return std::ranges::find(me->guide, guide) != me->guide.end(); }

bool LearnsToSmelt() {
  return me->level >= ConstantTemplate.EquipOpenLv && me->level < Find<GuideTemplate>(kSmelting)->lv &&
         !HasFinished(kSmelting);
}

}  // namespace Demo
