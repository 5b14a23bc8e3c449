#include "logic/promptmgr.h"

#include <algorithm>
#include <array>
#include <deque>
#include <map>

#include "host/scripthelp.h"
#include "lib/clock.h"
#include "lib/reflect.h"

namespace {

constexpr auto& kNames = reflect::kValueNames<PromptType::CSPkBubble>;

/// By kind; empty for one that no feature has described.
auto& Conditions() {
  static std::array<std::function<bool(int)>, kNames.size()> conditions;
  return conditions;
}

/// The marked controls of a window, as it was last opened.
struct Binding {
  Ref window;
  std::vector<std::pair<PromptType, Ref>> marks;
  int parameter;
};
std::map<std::string, Binding, std::less<>> bindings;

struct Request {
  std::string window;
  std::vector<PromptType> kinds;
  std::optional<int> parameter;
};
std::deque<Request> requests;
constexpr std::size_t kManyRequests = 100;
double lastLook = 0;

void CollectMarks(Ref object, Binding& binding) {
  if (!object->dot.empty()) {
    auto name = std::ranges::find(kNames, object->dot);
    if (name != kNames.end())
      binding.marks.emplace_back(static_cast<PromptType>(name - kNames.begin()), object);
    else logerror(binding.window->name + ": no prompt is called " + object->dot);
  }
  for (Ref child : object->children) CollectMarks(child, binding);
}

void Show(const Binding& binding) {
  if (!binding.window) return;
  for (auto& [kind, mark] : binding.marks) mark->active = PromptMgr::CheckPrompt(kind, binding.parameter);
}

bool IsRequested(PromptType kind) {
  return std::ranges::any_of(requests, [&](const Request& request) {
    return std::ranges::find(request.kinds, kind) != request.kinds.end();
  });
}

/// Asks for the dots above, up to the main menu. False once there are too many requests to go on.
bool RequestAbove(PromptType kind) {
  if (requests.size() > kManyRequests) return false;
  for (const PromptAbove& link : PromptsAbove()) {
    if (link.kind != kind) continue;
    if (!IsRequested(link.above)) requests.push_back({std::string(link.window), {link.above}, {}});
    if (!RequestAbove(link.above)) break;
  }
  return true;
}

void Collect(Request request, PromptMgr::Scope scope) {
  std::erase_if(request.kinds, IsRequested);
  if (request.kinds.empty()) return;
  requests.push_back(request);
  if (scope != PromptMgr::Scope::Diffuse) return;
  for (PromptType kind : request.kinds) RequestAbove(kind);
}

void Fulfil(const Request& request) {
  auto binding = bindings.find(request.window);
  if (binding == bindings.end() || !binding->second.window) return;
  const Binding& bound = binding->second;
  for (PromptType kind : request.kinds) {
    bool shows = PromptMgr::CheckPrompt(kind, request.parameter.value_or(bound.parameter));
    for (auto& [type, mark] : bound.marks)
      if (type == kind) mark->active = shows;
  }
}

}  // namespace

void Prompt::Register(PromptType kind, std::function<bool(int)> condition) {
  Conditions()[static_cast<std::size_t>(kind)] = std::move(condition);
}

bool PromptMgr::CheckPrompt(PromptType kind, int parameter) {
  const auto& condition = Conditions()[static_cast<std::size_t>(kind)];
  return condition && condition(parameter);
}

bool PromptMgr::CheckAnyPrompt(const std::vector<PromptType>& kinds) {
  return std::ranges::any_of(kinds, [](PromptType kind) { return CheckPrompt(kind); });
}

void PromptMgr::InitPrompt(Ref window, int parameter) {
  if (!window) return;
  Binding binding{window, {}, parameter};
  CollectMarks(window, binding);
  Show(binding);
  bindings[window->name] = std::move(binding);
}

void PromptMgr::FreshPrompt(std::string_view window, const std::vector<PromptType>& kinds, Scope scope) {
  Collect({std::string(window), kinds, {}}, scope);
}

void PromptMgr::FreshAllPrompt(std::string_view window, Scope scope, std::optional<int> parameter) {
  auto binding = bindings.find(window);
  if (binding == bindings.end()) return;
  std::vector<PromptType> kinds;
  for (auto& [kind, mark] : binding->second.marks) kinds.push_back(kind);
  Collect({std::string(window), kinds, parameter}, scope);
}

void PromptMgr::ShowAll() {
  for (const auto& [name, binding] : bindings) Show(binding);
}

void PromptMgr::UpdatePrompt(double now) {
  if (lastLook == 0) lastLook = now;
  if (SecondsSince(lastLook, now) < 1) return;
  lastLook = now;
  // What a condition asks for meanwhile waits for the next time.
  for (std::size_t left = requests.size(); left > 0; --left) {
    Fulfil(requests.front());
    requests.pop_front();
  }
}
