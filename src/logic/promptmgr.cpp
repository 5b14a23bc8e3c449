#include "logic/promptmgr.h"

#include <algorithm>
#include <map>

#include "host/panels.h"
#include "host/scripthelp.h"

namespace {

auto& Conditions() {
  static std::map<std::string_view, std::function<bool()>> conditions;
  return conditions;
}

void ShowMarks(Ref object) {
  if (!object->dot.empty()) object->active = PromptMgr::CheckPrompt(object->dot);
  for (Ref child : object->children) ShowMarks(child);
}

void FindUnknownBelow(Ref object, const std::string& layout, std::string& lines) {
  if (!object->dot.empty() && !Conditions().contains(object->dot))
    lines += "layouts/" + layout + ".json: no prompt is called " + object->dot + "\n";
  for (Ref child : object->children) FindUnknownBelow(child, layout, lines);
  if (object->row) FindUnknownBelow(object->row, layout, lines);
}

}  // namespace

Prompt::Prompt(std::string_view name, std::function<bool()> condition) {
  if (Conditions().emplace(name, std::move(condition)).second) return;
  std::fprintf(stderr, "two prompts are called %s\n", std::string(name).c_str());
  std::abort();
}

bool PromptMgr::CheckPrompt(std::string_view name) {
  const auto found = Conditions().find(name);
  if (found == Conditions().end()) return logerror("no prompt is called " + std::string(name)), false;
  return found->second();
}

bool PromptMgr::CheckAnyPrompt(const std::vector<std::string_view>& names) {
  return std::ranges::any_of(names, CheckPrompt);
}

bool PromptMgr::HasDot(Ref window) {
  return (!window->dot.empty() && CheckPrompt(window->dot)) || std::ranges::any_of(window->children, HasDot);
}

void PromptMgr::ShowAll() {
  for (Ref window : UIUtility::OpenPanels()) ShowMarks(window);
}

std::string PromptMgr::FindUnknown() {
  std::string lines;
  for (const std::string& layout : Layouts::Names()) FindUnknownBelow(Layouts::Find(layout), layout, lines);
  return lines;
}
