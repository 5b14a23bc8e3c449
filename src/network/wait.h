// A method that asks the server asks once: from its request until the answer it does nothing, from wherever
// it is called. One word at its beginning does that:
//
//   void CPanelWing::OnClickStep() {
//     ONCE();
//     if (cost.Pay()) g_MsgPlayerAttr.RaiseWing();
//   }
//
// As long as the method sends nothing, it doesn't wait. The answer has the request's type and action. Any
// refusal, a reconnect and the window's opening end the wait as well.
//
// Methods that share a wait, and those that look at it, name it: a member `Wait spinning;` and
// `ONCE(spinning);`.
#pragma once

#include <functional>

#include "lib/json.h"

class Wait {
 public:
  Wait();
  ~Wait();
  Wait(const Wait&) = delete;

  /// Something is awaited still.
  explicit operator bool() const;

  // Some waits last longer than until the answer.

  /// At least so many seconds from now: after the request, or when the answer has come and its effect plays.
  void Last(double seconds);
  /// Until End(), whatever is answered: a show window has closed, another message has come.
  void Hold() { held = true; }
  void End();
  /// For an effect that plays before the request: waits from now on, then for the answer to what `ask` sends.
  std::function<void()> Then(std::function<void()> ask);

  /// While it lives, what is sent belongs to the wait. ONCE makes one.
  class Asking {
   public:
    Asking(Wait& wait, const void* owner);
    ~Asking();
    Asking(const Asking&) = delete;

   private:
    friend class Wait;
    Wait& wait;
    Asking* outer;
  };
  /// For a question before the request: what `answer` sends belongs to the method that runs now.
  static std::function<void()> Carry(std::function<void()> answer);

  // The road of a message and of a window tells these.

  static void OnSent(const boost::json::object& request);
  static void OnAnswer(int type, int action);
  static void OnRefused(int type, int action);
  static void OnOpened(const void* owner);
  static void EndAll();

 private:
  bool Awaits(int type, int action) const { return asked && this->type == type && this->action == action; }

  const void* owner = nullptr;  ///< the window whose method asks
  bool asked = false, held = false;
  int type = 0, action = 0;  ///< of the request
  double until = 0;          ///< in real time
};

#define ONCE(...)                              \
  Wait& onceWait = [&]() -> Wait& {            \
    __VA_OPT__(return __VA_ARGS__;)            \
    static Wait wait;                          \
    return wait;                               \
  }();                                         \
  if (onceWait) return;                        \
  const Wait::Asking onceAsking(onceWait, this)
