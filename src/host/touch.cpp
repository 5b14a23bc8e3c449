#include "host/touch.h"

#include <algorithm>
#include <cmath>

#include "host/calls.h"
#include "host/client.h"
#include "host/panels.h"
#include "host/scripthelp.h"

namespace {

/// Walks the tree in the order in which it is drawn and finds a cover that comes after the control.
Ref CoverIn(Ref object, Ref control, bool& passed) {
  if (!object->active) return {};
  if (object == control) passed = true;
  bool covers = object->kind == Kind::Blocker || object->kind == Kind::Mask;
  bool hasHole =
      std::ranges::any_of(object->holes, [&](Ref hole) { return hole && Touch::Within(control, hole); });
  if (passed && covers && !hasHole && !Touch::Within(control, object)) return object;
  for (Ref child : object->children)
    if (Ref cover = CoverIn(child, control, passed)) return cover;
  return {};
}

constexpr double kLongPress = 0.5, kRepeat = 0.2;  // seconds

double rested = 0;
bool drags = false;
Ref over;

struct {
  Ref card, source;
  float alpha = 1;  // the source's own
} flying;

void StopFlying() {
  if (flying.source) flying.source->alpha = flying.alpha;
  flying.source = {};
}

void Act(Ref control) {
  if (control->style == "close") {
    Ref window = UIUtility::WindowOf(control);
    if (!::OnClickClose(window->name)) PanelLogic::OnClickClose(window);
  } else if (control->call.empty() && !control->Link().empty()) {
    Calls::Run("GLCheckLabelLink()", control);
  } else if (control->kind == Kind::Choice) {
    if (!control->options.empty()) control->Choose(control->chosen % int(control->options.size()) + 1);
  } else if (control->locked && control->touch.contains("locked")) {
    Touch::Feel(control, "locked");
  } else if (control->kind != Kind::Toggle || control->locked) {
    Calls::Run(control->call, control);
  } else if (control->group.empty() || !control->on) {
    control->Switch(!control->on);
  }
}

void Answer(Ref control) {
  if (control->pause > 0 && ScriptHelp::CheckQuickClickTime(control->pause))
    return Touch::Feel(control, "tooSoon");
  Touch::onTap(control, [control] { Act(control); });
}

/// Why a control takes no finger, whatever lies over it.
std::string Refusal(Ref control) {
  if (!control) return "there is no such control";
  if (!UIUtility::IsInputFree()) return "input is locked";
  if (!MessageBoxPanel::dialogs.empty()) return "a dialog waits for an answer";
  if (!control->IsActive()) return control->name + " is not visible";
  if (!control->enabled) return control->name + " is disabled";
  return {};
}

/// Who names a control touches it in its middle.
std::string PressMiddle(Ref control) {
  Touch::point = glm::vec2(UIUtility::CalcUIPositoin(control));
  return Touch::Press(control);
}

}  // namespace

std::string Touch::Blocked(Ref control) {
  std::string reason = Refusal(control);
  Ref cover = reason.empty() ? CoverOf(control) : Ref();
  return cover ? UIUtility::WindowOf(cover)->name + " lies over " + control->name : reason;
}

Ref Touch::CoverOf(Ref control) {
  bool passed = false;
  Ref window = UIUtility::WindowOf(control);
  for (Ref panel : UIUtility::OpenPanels()) {
    if (panel != window && !passed) continue;
    // Others fill the screen, or dim what they leave in view.
    const bool isOpen = panel->style == "hud" || panel->style == "strip" || panel->style == "tips";
    if (!isOpen && panel != window && panel->active) return panel;
    if (Ref cover = CoverIn(panel, control, passed)) return cover;
    passed = true;
  }
  return {};
}

Ref Touch::Answering(Ref control) {
  while (control) {
    const Object& object = *control;
    bool takesTaps = object.kind == Kind::Button || object.kind == Kind::Toggle ||
                     object.kind == Kind::Input || object.kind == Kind::Choice;
    bool calls = !object.touch.empty() || (!object.call.empty() && object.kind != Kind::List);
    if (takesTaps || calls || !object.Link().empty()) break;
    control = object.parent;
  }
  return control;
}

void Touch::Feel(Ref control, std::string_view event) {
  if (!control) return;
  auto call = control->touch.find(event);
  if (call != control->touch.end()) Calls::Run(std::string(call->second), control);
}

std::string Touch::Tap(Ref control) {
  std::string reason = Blocked(control);
  Ref cover = Refusal(control).empty() ? CoverOf(control) : Ref();
  if (!reason.empty() && cover->call.empty()) return reason;
  Ref target = cover ? cover : Answering(control);
  if (!target) return control->name + " does not answer taps";
  if (std::string refused = PressMiddle(target); !refused.empty()) return refused;
  if (Release()) Click(target);
  return reason;
}

std::string Touch::Do(const Gesture& g) {
  if (!screen)
    return !g.over.empty() ? Drag(g.control, g.over)
           : g.by          ? Drag(g.control, *g.by)
           : g.value       ? Slide(g.control, *g.value)
           : g.text        ? Type(g.control, *g.text)
           : g.stays       ? Press(g.control)
                           : Tap(g.control);
  std::string reason = screen->Press(g.control, g.value.value_or(0.5));
  if (!g.over.empty()) Advance(kLongPress);  // before that a list would scroll
  for (Ref target : g.over)
    if (reason.empty()) reason = screen->MoveOver(target);
  if (g.by && reason.empty()) screen->Move(*g.by);
  if (!g.stays) screen->Lift();
  return reason.empty() && g.text ? Type(g.control, *g.text) : reason;
}

void Touch::Lift() {
  const Ref control = touched;
  if (screen) screen->Lift();
  else if (Release()) Click(control);
}

std::string Touch::TapOutside(Ref window) {
  std::string reason = Blocked(window);
  if (reason.empty() && !window->touch.contains("outside"))
    return window->name + " does not answer taps beside it";
  if (reason.empty()) Feel(window, "outside");
  return reason;
}

std::string Touch::Click(Ref control) {
  Ref target = Answering(control);
  std::string reason = Blocked(target);
  if (reason.empty()) Answer(target);
  return reason;
}

std::string Touch::Press(Ref control) {
  std::string reason = Blocked(control);
  if (!reason.empty()) return reason;
  touched = Answering(control);
  distance = {0, 0};
  rested = 0;
  isLong = drags = false;
  Feel(touched, "press");
  return {};
}

void Touch::Advance(double seconds) {
  if (!touched || drags) return;
  const double before = std::exchange(rested, rested + seconds);
  if (!isLong && rested >= kLongPress - 1e-9) {
    isLong = true;
    Feel(touched, "longPress");
  }
  auto repeats = [](double time) { return int(std::floor((time - kLongPress) / kRepeat + 1 + 1e-6)); };
  for (int i = std::max(repeats(before), 0); i < repeats(rested) && Blocked(touched).empty(); ++i)
    Feel(touched, "repeat");
}

void Touch::StartDrag() {
  drags = true;
  Feel(touched, "dragStart");
}

void Touch::DragOver(Ref control, glm::vec2 moved) {
  point += moved - distance;
  distance = moved;
  Feel(touched, "drag");
  if (control == touched) control = {};
  if (control == over) return;
  Feel(std::exchange(over, control), "hoverOut");
  Feel(over, "hoverIn");
}

bool Touch::Release() {
  const Ref control = touched;
  const bool isTap =
      !drags && !(isLong && (control->touch.contains("longPress") || control->touch.contains("repeat")));
  if (std::exchange(drags, false)) {
    StopFlying();  // who is told of the end may show the source in another way
    Feel(control, "dragEnd");
    const Ref below = std::exchange(over, Ref());
    Feel(below, "hoverOut");
    Destroy(std::exchange(flying.card, Ref()));
    if (below) onDrop(control, below);
  }
  Feel(control, "release");
  touched = {};
  isLong = false;
  return isTap && control;
}

std::string Touch::Drag(Ref from, const std::vector<Ref>& targets) {
  for (Ref target : targets)
    if (std::string reason = Blocked(target); !reason.empty()) return reason;
  if (std::string reason = PressMiddle(from); !reason.empty()) return reason;
  Advance(kLongPress);
  StartDrag();
  for (Ref target : targets)
    DragOver(Answering(target),
             glm::vec2(UIUtility::CalcUIPositoin(target) - UIUtility::CalcUIPositoin(from)));
  Release();
  return {};
}

std::string Touch::Drag(Ref surface, glm::vec2 by) {
  if (std::string reason = PressMiddle(surface); !reason.empty()) return reason;
  Ref moved = MovedBy(surface);
  if (moved && !(touched && touched->touch.contains("drag"))) {
    MoveContent(moved, by);
  } else {
    StartDrag();
    DragOver(touched, by);
  }
  Release();
  return {};
}

Ref Touch::MovedBy(Ref control) {
  while (control && !control->paged && control->kind != Kind::Scroll) control = control->parent;
  return control;
}

void Touch::MoveContent(Ref moved, glm::vec2 by) {
  constexpr float kSwipe = 40;
  if (!moved->draggable) return;
  if (moved->kind == Kind::Scroll)
    moved->ScrollTo(moved->scrolled +
                    glm::vec2(moved->place.width / 2 - by.x, moved->place.height / 2 + by.y));
  else if (std::abs(by.x) > kSwipe) moved->ShowPage(moved->first + (by.x < 0 ? 1 : -1));
}

std::string Touch::Slide(Ref slider, double value) {
  std::string reason = Blocked(slider);
  if (reason.empty()) slider->Slide(value);
  return reason;
}

std::string Touch::Type(Ref input, std::string_view text) {
  std::string reason = Blocked(input);
  if (!reason.empty()) return reason;
  if (input->kind != Kind::Input) return input->name + " takes no text";
  std::size_t length = 0;
  for (int letters = 0; length < text.size(); ++length)
    if ((text[length] & 0xC0) != 0x80 && input->limit > 0 && ++letters > input->limit) break;
  input->text = text.substr(0, length);
  Calls::Run(input->call, input);
  return {};
}

Ref FlingCard::BeginFly(Ref source, Ref card, Ref parent, bool hidesSource) {
  if (!Touch::touched) return {};
  StopFlying();
  Destroy(flying.card);
  flying = {Instantiate(card, parent), hidesSource ? source : Ref(), source->alpha};
  if (flying.source) flying.source->alpha = 0;
  if (flying.card) flying.card->active = true;
  return flying.card;
}

Ref FlingCard::Flying() { return flying.card; }
