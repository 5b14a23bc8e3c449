// A lasting state of a unit: a stun, a shield, an aura. The server has computed what it does; here it lasts,
// shows, and ends.
#pragma once

#include <memory>
#include <vector>

#include "data/template/bufftemplate.h"
#include "host/object.h"

/// How it comes, as the record tells it.
struct BuffGiven {
  int buff = 0, rounds = 0;  ///< turns of its bearer that it still lasts
  int source = 0;            ///< slot of who lays it
  double roundIndex = 0;     ///< the action in which it comes
  int overlayType = 0;
  /// It ends when the shield is spent, or when its bearer is hit.
  bool isShield = false, isAttackRemove = false;
  int caster = 0;  ///< slot of who acts
};

struct Buff : BuffGiven {
  const BuffTemplate* row = nullptr;
  bool isOver = false;
  std::vector<Ref> shown;  ///< its effects and its model end with it
  Ref model;               ///< moves as its bearer does
};

/// In the order in which they came.
using Buffs = std::vector<std::shared_ptr<Buff>>;

/// Fills a grid of the part BuffIcon: what lasts longest comes first.
void ShowBuffs(Ref grid, Buffs buffs);
