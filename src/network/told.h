// What requests change, told once. Where several are on their way, each answer tells what is new since the one
// before; what has changed before they were sent is not told. The server may answer before it tells what has changed:
// that is waited for a moment.
//
//   Told<double> power;
//   power.Follow(g_MsgWing.Feed(feathers), GetPower, [](double before, double now) {…});
#pragma once

#include <memory>
#include <utility>

#include "lib/clock.h"
#include "logic/session.h"
#include "network/request.h"

template <class State>
class Told {
 public:
  /// `look` finds the state, `tell` gets what it was and what it is.
  template <class Look, class Tell>
  Request& Follow(Request& request, Look look, Tell tell) {
    if (last.expired()) *known = look();
    last = request.Awaited();
    return request.Then([known = known, look, tell] {
      constexpr double kMoment = 3;
      auto isNew = [=, moment = Timer(kMoment)] { return look() != *known || moment.IsOver(); };
      When("told " + std::to_string(std::uintptr_t(known.get())), isNew, [=] {
        const State before = std::exchange(*known, look());
        tell(before, *known);
      });
    });
  }
  /// Another state is looked at from now on.
  void Forget() { *this = {}; }

 private:
  std::shared_ptr<State> known = std::make_shared<State>();
  std::weak_ptr<const bool> last;  ///< of the requests on their way
};
