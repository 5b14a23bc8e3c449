#include "logic/session.h"

#include <vector>

#include "host/scene.h"

namespace {

std::vector<std::function<void()>>& Resets() {
  static std::vector<std::function<void()>> resets;
  return resets;
}

bool loggedIn = false;

/// What waits until something holds.
struct Wait {
  std::string what;
  std::function<bool()> holds;
  std::function<void()> then;
};
std::vector<Wait> waits;
const ClearedAtLogin kCleared([] { waits.clear(); });

}  // namespace

ClearedAtLogin::ClearedAtLogin(std::function<void()> clear) { Resets().push_back(std::move(clear)); }

void ClearLoginData() {
  loggedIn = false;
  for (const auto& reset : Resets()) reset();
}

void SetLoginFlag(bool flag) { loggedIn = flag; }
bool GetLoginFlag() { return loggedIn; }

bool IsInGame() { return loggedIn && !Scene::IsLoading() && Scene::entry != Scene::LOGIN_ID; }

void When(std::string_view what, std::function<bool()> holds, std::function<void()> then) {
  std::erase_if(waits, [what](const Wait& wait) { return wait.what == what; });
  if (holds()) then();
  else waits.push_back({std::string(what), std::move(holds), std::move(then)});
}

void UpdateWaits() {
  // What is done may ask for more, also for the same again.
  for (Wait& wait : std::exchange(waits, {})) {
    if (std::ranges::find(waits, wait.what, &Wait::what) != waits.end()) continue;
    When(wait.what, std::move(wait.holds), std::move(wait.then));
  }
}
