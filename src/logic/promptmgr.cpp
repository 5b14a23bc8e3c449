#include "logic/promptmgr.h"

#include <algorithm>
#include <array>
#include <utility>

#include "host/panels.h"
#include "host/scripthelp.h"
#include "lib/reflect.h"

namespace {

constexpr auto& kNames = reflect::kValueNames<PromptType::CSPkBubble>;

/// By kind; empty for one that no feature has described.
auto& Conditions() {
  static std::array<std::function<bool()>, kNames.size()> conditions;
  return conditions;
}

void ShowMarks(Ref object) {
  if (!object->dot.empty()) {
    auto name = std::ranges::find(kNames, object->dot);
    if (name == kNames.end())
      logerror("no prompt is called " + std::exchange(object->dot, {}));
    else
      object->active = PromptMgr::CheckPrompt(static_cast<PromptType>(name - kNames.begin()));
  }
  for (Ref child : object->children) ShowMarks(child);
}

}  // namespace

Prompt::Prompt(PromptType kind, std::function<bool()> condition) {
  Conditions()[static_cast<std::size_t>(kind)] = std::move(condition);
}

bool PromptMgr::CheckPrompt(PromptType kind) {
  const auto& condition = Conditions()[static_cast<std::size_t>(kind)];
  return condition && condition();
}

bool PromptMgr::CheckAnyPrompt(const std::vector<PromptType>& kinds) {
  return std::ranges::any_of(kinds, CheckPrompt);
}

void PromptMgr::ShowAll() {
  for (Ref window : UIUtility::OpenPanels()) ShowMarks(window);
}
