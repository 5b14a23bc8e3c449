// The tutor. His server keeps which tutorials the player has finished, and sees to it that he finds what they ask for.
#include "data/constanttemplate.h"
#include "data/template/equiptemplate.h"
#include "demo/deeds.h"
#include "demo/equip.h"
#include "demo/player.h"

namespace Demo {

namespace {

constexpr int ATTR = 105;
constexpr int kEquipment = 2, kSmelting = 8;

const Answers finish(ATTR, 19, [](Json ask) {
  if (!HasFinished(ask["id"].As<int>())) me->guide.push_back(ask["id"].As<int>());
  Message answer{{"id", ask["id"].Int()}};
  if (ask["stop"].Bool()) answer["stop"] = true;
  Reply(ask, answer);
});

struct Prepared {
  bool equipment = false, smelting = false;
};
Kept<Prepared> prepared("tutor");

/// The tutorial of that level is to come, and nothing has been laid ready for it so far.
bool IsDue(int guide, int level, bool& isReady) {
  return me->level >= level && !HasFinished(guide) && !std::exchange(isReady, true);
}

const AtDeed prepare([](int, int) {
  if (IsDue(kEquipment, ConstantTemplate.EquipOpenLv, prepared->equipment)) {
    constexpr int kWeapon = 9;
    AddPiece(MakePiece(FindBy<&EquipTemplate::pos>(kWeapon)->entry));
  }
  if (IsDue(kSmelting, ConstantTemplate.SmeltOpenLv, prepared->smelting)) {
    constexpr int kTwoLots = 12;
    for (int i = 0; i < kTwoLots; ++i) AddPiece(MakePiece(AnyPiece(1, 2)));
    GainSmeltingPoints(50);  // for whatever is offered at the forge
  }
});

}  // namespace

bool HasFinished(int guide) { return std::ranges::find(me->guide, guide) != me->guide.end(); }

}  // namespace Demo
