#include "network/wait.h"

#include <utility>
#include <vector>

#include "lib/clock.h"
#include "logic/session.h"

namespace {

std::vector<Wait*>& Waits() {
  static std::vector<Wait*> waits;
  return waits;
}

Wait::Asking* current = nullptr;
const ClearedAtLogin cleared(Wait::EndAll);

}  // namespace

Wait::Wait() { Waits().push_back(this); }
Wait::~Wait() { std::erase(Waits(), this); }

Wait::operator bool() const { return asked || held || Time.realTime < until; }

void Wait::Last(double seconds) { until = Time.realTime + seconds; }

void Wait::End() {
  asked = held = false;
  until = 0;
}

std::function<void()> Wait::Then(std::function<void()> ask) {
  Hold();
  return [this, ask = std::move(ask)] {
    if (!held) return;  // a refusal or a new opening has ended it meanwhile
    held = false;
    Asking asking(*this, owner);
    ask();
  };
}

Wait::Asking::Asking(Wait& wait, const void* owner) : wait(wait), outer(std::exchange(current, this)) {
  wait.owner = owner;
}
Wait::Asking::~Asking() { current = outer; }

std::function<void()> Wait::Carry(std::function<void()> answer) {
  if (!current) return answer;
  return [&wait = current->wait, owner = current->wait.owner, answer = std::move(answer)] {
    if (wait) return;
    Asking asking(wait, owner);
    answer();
  };
}

void Wait::OnSent(const boost::json::object& request) {
  auto number = [&](const char* key) {
    const JsonValue* value = request.if_contains(key);
    return value ? Json(*value).As<int>() : 0;
  };
  for (Asking* asking = current; asking; asking = asking->outer) {
    Wait& wait = asking->wait;
    if (wait.asked) continue;  // the method's first request is the one that counts
    wait.asked = true;
    wait.type = number("MsgType");
    wait.action = number("Action");
  }
}

void Wait::OnAnswer(int type, int action) {
  for (Wait* wait : Waits())
    if (wait->Awaits(type, action)) wait->asked = false;
}

void Wait::OnRefused(int type, int action) {
  bool known = false;
  for (Wait* wait : Waits())
    if (wait->Awaits(type, action)) known = true, wait->End();
  if (!known) EndAll();  // nobody can tell whose request that was: rather a second one than a dead button
}

void Wait::OnOpened(const void* owner) {
  for (Wait* wait : Waits())
    if (wait->owner == owner) wait->End();
}

void Wait::EndAll() {
  for (Wait* wait : Waits()) wait->End();
}
