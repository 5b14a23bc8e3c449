#include "host/panels.h"

#include <algorithm>
#include <set>
#include <tuple>

#include "host/client.h"
#include "host/scripthelp.h"
#include "lib/clock.h"
#include "lib/reflect.h"

namespace {

std::vector<Ref> panels;  // open windows, the lowest first
std::vector<Ref> closing;
std::set<std::string, std::less<>> raisedNext;
std::map<Screen, std::vector<std::string>> parents;
std::vector<std::string> special;
bool enabled = true;
std::vector<Ref> holders;

bool Covers(Ref above, Ref below) {
  auto height = [](Ref window) { return std::tuple(window->screen, window->raised, window->depth); };
  return height(above) > height(below);
}

/// Puts a window above those that it may cover.
void PutInOrder(Ref window) {
  std::erase(panels, window);
  auto above = std::ranges::find_if(panels, [&](Ref other) { return Covers(other, window); });
  panels.insert(above, window);
}

bool Contains(const std::vector<std::string>& names, std::string_view name) {
  return std::ranges::find(names, name) != names.end();
}

void CloseAll(auto&& isToClose) {
  for (Ref window : std::vector(panels.rbegin(), panels.rend()))
    if (window && isToClose(window)) PanelLogic::OnClickClose(window);
}

/// The window has opened on another tab of the group.
bool GivesWay(Ref tab) {
  return !tab->group.empty() &&
         std::ranges::any_of(tab->parent->children, [tab](Ref other) { return other->on && other->group == tab->group; });
}

/// What happens by itself once a window is open: tabs that start active report, and lists are filled where no
/// class does it.
void Begin(Ref object, bool fillLists) {
  if (!object) return;
  if (object->startsActive && !object->on && !GivesWay(object)) object->Switch(true);
  if (fillLists && object->kind == Kind::List) object->RefreshData();
  for (Ref child : std::vector<Ref>(object->children)) Begin(child, fillLists);
}

}  // namespace

namespace UIUtility {

void ShowPanel(std::string_view name) {
  if (Ref open = GetPanelSceneObject(name)) {
    open->active = true;
    PutInOrder(open);
    RefreshWnd(name);
    if (open) ReOpenWnd(open);
    return;
  }
  Ref layout = Layouts::Find(LayoutOf(name));
  if (!layout) layout = Layouts::Find(name);
  if (!layout) return logerror("no layout for window " + std::string(name));
  Ref window = Instantiate(layout);
  window->name = name;
  window->active = true;
  window->raised = raisedNext.erase(std::string(name)) > 0;
  PutInOrder(window);
  OpenWnd(window);
  Begin(window, window->windowClass.empty());
}

void HidePanel(std::string_view name) { PanelLogic::OnClickClose(GetPanelSceneObject(name)); }

Ref GetPanelSceneObject(std::string_view name) {
  auto found = std::ranges::find_if(panels, [&](Ref window) { return window->name == name; });
  return found == panels.end() ? Ref() : *found;
}

bool IsPanelShowing(std::string_view name) {
  Ref window = GetPanelSceneObject(name);
  return window && window->active;
}

std::string IsPanelInView(std::string_view name, std::string_view leaveOut) {
  Ref window = GetPanelSceneObject(name);
  if (!window) return std::string(name);
  for (auto above = panels.rbegin(); *above != window; ++above) {
    const Object& other = **above;
    bool covers = other.active && other.screen == window->screen && !Contains(special, other.name);
    if (covers && other.name != leaveOut) return other.name;
  }
  return {};
}

void SetSpecialPanel(std::vector<std::string> names) { special = std::move(names); }

void SetTopPanelBeforeOpen(std::string_view name) { raisedNext.emplace(name); }

void ShowPanelOnTheTop(std::string_view name) {
  SetTopPanelBeforeOpen(name);
  if (Ref open = GetPanelSceneObject(name)) open->raised = raisedNext.erase(std::string(name)) > 0;
  ShowPanel(name);
}

void RemoveAllHigherPanels() {
  CloseAll([](Ref window) { return window->raised && !Contains(parents[window->screen], window->name); });
}

void SetParentPanels(Screen screen, std::vector<std::string> names) { parents[screen] = std::move(names); }

void ClearChildPanels(Screen screen) {
  CloseAll([&](Ref window) { return window->screen == screen && !Contains(parents[screen], window->name); });
}

void CloseAllPanels() {
  for (int rounds = 10; !panels.empty() && rounds > 0; --rounds)  // some open another one when they close
    CloseAll([](Ref) { return true; });
  MessageBoxPanel::dialogs.clear();
  enabled = true;
}

void SetEnable(bool enable) { enabled = enable; }
void HoldInput(Ref window) { holders.push_back(window); }
void FreeInput(Ref window) {
  if (auto held = std::ranges::find(holders, window); held != holders.end()) holders.erase(held);
}

bool IsInputFree() {
  std::erase_if(holders, [](Ref window) { return !window; });
  return enabled && holders.empty();
}

const std::vector<Ref>& OpenPanels() { return panels; }

}  // namespace UIUtility

void PanelLogic::OnClickClose(Ref window) {
  if (!window || std::ranges::find(closing, window) != closing.end()) return;
  closing.push_back(window);
  CloseWnd(window);
  ScriptHelp::StopAllCoroutines(window);
  std::erase(panels, window);
  std::erase(closing, window);
  Destroy(window);
}

void PanelStack::Back() {
  using enum MessageBoxResultTypes;
  if (!MessageBoxPanel::dialogs.empty()) return void(MessageBoxPanel::Answer(Cancel) || MessageBoxPanel::Answer(No));
  if (!UIUtility::IsInputFree()) return;
  auto top = std::ranges::find_if(panels.rbegin(), panels.rend(),
                                  [](Ref window) { return window->onWayBack && window->active; });
  if (top == panels.rend()) return;
  Ref window = *top;
  if (!::OnClickClose(window->name)) PanelLogic::OnClickClose(window);
}

namespace MessageBoxPanel {

std::deque<Toast> toasts;
std::deque<std::string> unseen;
std::deque<Dialog> dialogs;
namespace {

using enum MessageBoxResultTypes;
const std::vector<MessageBoxResultTypes> kButtons[] = {
    {OK},  {Cancel, OK},    {Abort, Retry, Ignore}, {Cancel, No, Yes}, {No, Yes}, {Cancel, Retry}, {Retry},
    {OK, Pay}, {Cancel, Join}, {Cancel, Open},  {GoClub},          {GoBag}};

}  // namespace

void ShowMessage(std::string_view text, int kind) {
  if (text.empty()) return;
  toasts.push_back({std::string(text), Time.realTime});
  unseen.emplace_back(text);
  if (kind != 1) logwarning(text);
  if (toasts.size() > 100) toasts.pop_front();
  if (unseen.size() > 100) unseen.pop_front();
}

void Show(std::string_view text, std::string_view title, MessageBoxButtonTypes buttons, Callback callback) {
  dialogs.push_back({std::string(text), std::string(title), kButtons[static_cast<int>(buttons)], std::move(callback)});
}

bool Answer(MessageBoxResultTypes button) {
  if (dialogs.empty()) return false;
  const auto& buttons = dialogs.back().buttons;
  if (std::ranges::find(buttons, button) == buttons.end()) return false;
  Dialog answered = std::move(dialogs.back());
  dialogs.pop_back();
  if (answered.callback) answered.callback(button);
  return true;
}

std::string_view NameOfButton(MessageBoxResultTypes button) {
  return reflect::kValueNames<MessageBoxResultTypes::GoBag>[static_cast<std::size_t>(button)];
}

}  // namespace MessageBoxPanel
