// What requests change, told once. Where several are on their way, each answer tells what is new since the one
// before; what has changed before they were sent is not told.
//
//   Told<double> power;
//   power.Follow(g_MsgWing.Feed(feathers), GetPower, [](double before, double now) {…});
#pragma once

#include <utility>

#include "network/request.h"

template <class State>
class Told {
 public:
  /// `look` finds the state, `tell` gets what it was and what it is.
  template <class Look, class Tell>
  Request& Follow(Request& request, Look look, Tell tell) {
    if (last.expired()) known = look();
    last = request.Awaited();
    return request.Then([this, look, tell] {
      State before = std::exchange(known, look());
      tell(before, known);
    });
  }
  /// Another state is looked at from now on.
  void Forget() { last.reset(); }

 private:
  State known{};
  std::weak_ptr<const bool> last;  ///< of the requests on their way
};
