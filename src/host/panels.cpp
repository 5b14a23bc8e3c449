#include "host/panels.h"

#include <algorithm>
#include <set>

#include "host/client.h"
#include "host/scene.h"
#include "host/scripthelp.h"
#include "host/touch.h"
#include "lib/clock.h"
#include "lib/reflect.h"

namespace {

std::vector<Ref> panels;            // open windows, the lowest first
std::vector<Ref> opening, closing;  // the innermost last
std::set<std::string, std::less<>> opensAnew;
bool sessionEnds = false;
bool enabled = true;
std::vector<Ref> holders;

auto& Traits() {
  static std::set<std::string_view> names;
  return names;
}

const WindowTrait kSmall("small"), kMain("main"), kNotice("notice");

bool Contains(const std::vector<Ref>& windows, Ref window) {
  return std::ranges::find(windows, window) != windows.end();
}

/// Windows that stay for good are a frame: what they open may lie behind them.
bool IsFrame(Ref window) { return kMain(window) || kNotice(window); }

/// What opens now is the doing of this window.
bool IsOpener(Ref window) {
  const bool acts =
      window == UIUtility::WindowOf(ScriptHelp::LastCtrl) || (!opening.empty() && window == opening.back());
  return acts && !Contains(closing, window) && !IsFrame(window);
}

/// Puts a window above the topmost one that it may cover: of no higher layer, or its opener; raised, any.
void PutInOrder(Ref window) {
  const int layer = LayerOf(window->name);
  auto mayCover = [&](Ref other) {
    const bool isResident = other->screen == Screen::Resident;
    if (isResident != (window->screen == Screen::Resident)) return !isResident;
    return window->raised || LayerOf(other->name) <= layer || IsOpener(other);
  };
  std::erase(panels, window);
  panels.insert(std::ranges::find_if(panels.rbegin(), panels.rend(), mayCover).base(), window);
}

void CloseAll(auto&& isToClose) {
  for (Ref window : std::vector(panels.rbegin(), panels.rend()))
    if (window && isToClose(window)) PanelLogic::OnClickClose(window);
}

bool HasTabOn(Ref object, const std::string& group) {
  return (object->on && object->group == group) ||
         std::ranges::any_of(object->children, [&](Ref child) { return HasTabOn(child, group); });
}

/// Tabs that start active report once their window is open, unless it has opened on another one of the group.
void SwitchOn(Ref window, Ref object) {
  if (!object) return;
  bool givesWay = !object->group.empty() && HasTabOn(window, object->group);
  if (object->startsActive && !object->on && !givesWay) object->Switch(true);
  for (Ref child : std::vector<Ref>(object->children)) SwitchOn(window, child);
}

/// Lists that nobody has filled so far.
void FillLists(Ref object) {
  if (!object) return;
  if (object->kind == Kind::List) {
    if (object->children.empty()) object->RefreshData();
    return;  // what lies in a row is filled with it
  }
  for (Ref child : std::vector<Ref>(object->children)) FillLists(child);
}

void Show(std::string_view called, bool onTop) {
  using UIUtility::GetPanelSceneObject;
  const std::string name = Layouts::NameOf(called);
  if (Ref open = GetPanelSceneObject(name)) {
    if (Contains(closing, open)) {
      if (!sessionEnds) opensAnew.insert(name);
      return;
    }
    open->active = true;
    open->raised |= onTop;
    PutInOrder(open);
    opening.push_back(open);
    ReOpenWnd(open);
    opening.pop_back();
    return;
  }
  Ref layout = Layouts::Find(LayoutOf(name));
  if (!layout) layout = Layouts::Find(name);
  if (!layout) return logerror("no layout for window " + name);
  Ref window = Instantiate(layout);
  window->name = name;
  window->active = true;
  window->raised = onTop;
  PutInOrder(window);
  opening.push_back(window);
  OpenWnd(window);
  SwitchOn(window, window);
  FillLists(window);
  opening.pop_back();
}

}  // namespace

WindowTrait::WindowTrait(std::string_view name) : name(name) { Traits().insert(name); }
bool WindowTrait::IsKnown(std::string_view name) { return Traits().contains(name); }

bool WindowTrait::operator()(Ref window) const {
  return std::ranges::find(window->traits, name) != window->traits.end();
}

bool WindowTrait::IsShowing(std::string_view leaveOut) const {
  return std::ranges::any_of(
      panels, [&](Ref window) { return window->active && window->name != leaveOut && (*this)(window); });
}

namespace UIUtility {

void ShowPanel(std::string_view name) { Show(name, false); }
void ShowPanelOnTheTop(std::string_view name) { Show(name, true); }

void HidePanel(std::string_view name) { PanelLogic::OnClickClose(GetPanelSceneObject(name)); }

Ref WindowOf(Ref control) {
  while (control->parent) control = control->parent;
  return control;
}

Ref GetPanelSceneObject(std::string_view called) {
  const std::string name = Layouts::NameOf(called);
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
  const std::string leftOut = Layouts::NameOf(leaveOut);
  for (auto above = panels.rbegin(); *above != window; ++above) {
    const Object& other = **above;
    bool covers = other.active && other.screen == window->screen && !kSmall(*above);
    if (covers && other.name != leftOut) return other.name;
  }
  return {};
}

void RemoveAllHigherPanels() {
  CloseAll([](Ref window) { return window->raised && !IsFrame(window); });
}

void ClearChildPanels(Screen screen) {
  CloseAll([&](Ref window) { return window->screen == screen && !IsFrame(window); });
}

void CloseAllPanels() {
  sessionEnds = true;
  for (int rounds = 10; !panels.empty() && rounds > 0; --rounds)  // some open another one when they close
    CloseAll([](Ref) { return true; });
  sessionEnds = false;
  MessageBoxPanel::dialogs.clear();
  enabled = true;
  ScriptHelp::SetGameSpeed(1);
  ScriptHelp::SetGamePause(false);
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
  if (!window || Contains(closing, window)) return;
  closing.push_back(window);
  CloseWnd(window);
  ScriptHelp::StopAllCoroutines(window);
  std::erase(panels, window);
  std::erase(closing, window);
  const std::string name = window->name;
  Destroy(window);
  if (opensAnew.erase(name)) UIUtility::ShowPanel(name);
}

void PanelStack::Back() {
  using enum MessageBoxResultTypes;
  if (!MessageBoxPanel::dialogs.empty())
    return void(MessageBoxPanel::Answer(Cancel) || MessageBoxPanel::Answer(No));
  if (!UIUtility::IsInputFree()) return;
  auto top = std::ranges::find_if(panels.rbegin(), panels.rend(),
                                  [](Ref window) { return window->onWayBack && window->active; });
  if (top == panels.rend()) return;
  Ref window = *top, cover = Touch::CoverOf(window);
  if (cover && UIUtility::WindowOf(cover) != window) return;  // a mask leads the player elsewhere
  if (cover && !cover->call.empty())
    return void(Touch::Click(cover));  // it ends what shows within the window
  if (!::OnClickClose(window->name)) PanelLogic::OnClickClose(window);
}

namespace MessageBoxPanel {

std::deque<Toast> toasts;
std::deque<std::string> unseen;
std::deque<Dialog> dialogs;
namespace {

using enum MessageBoxResultTypes;
const std::vector<MessageBoxResultTypes> kButtons[] = {
    {OK},    {Cancel, OK}, {Abort, Retry, Ignore}, {Cancel, No, Yes}, {No, Yes}, {Cancel, Retry},
    {Retry}, {OK, Pay},    {Cancel, Join},         {Cancel, Open},    {GoClub},  {GoBag}};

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
  dialogs.push_back({std::string(text), std::string(title), kButtons[static_cast<int>(buttons)],
                     std::move(callback), ScriptHelp::LastCtrl});
}

bool Answer(MessageBoxResultTypes button) {
  if (dialogs.empty()) return false;
  const auto& buttons = dialogs.back().buttons;
  if (std::ranges::find(buttons, button) == buttons.end()) return false;
  Dialog answered = std::move(dialogs.back());
  dialogs.pop_back();
  ScriptHelp::OnBehalfOf asker(answered.asker);
  if (answered.callback) answered.callback(button);
  return true;
}

std::string_view NameOfButton(MessageBoxResultTypes button) {
  return reflect::kValueNames<MessageBoxResultTypes::GoBag>[static_cast<std::size_t>(button)];
}

}  // namespace MessageBoxPanel
