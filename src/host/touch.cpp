#include "host/touch.h"

#include <algorithm>

#include "host/calls.h"
#include "host/client.h"
#include "host/panels.h"
#include "host/scripthelp.h"

namespace {

Ref WindowOf(Ref control) {
  while (control && control->parent) control = control->parent;
  return control;
}

bool Within(Ref control, Ref above) {
  for (; control; control = control->parent)
    if (control == above) return true;
  return false;
}

/// Walks the tree in the order in which it is drawn and tells whether a blocker comes after the control.
bool BlockedBelow(Ref object, Ref control, bool& passed) {
  if (!object->active) return false;
  if (object == control) passed = true;
  if (passed && object->kind == Kind::Blocker && !Within(control, object)) return true;
  return std::ranges::any_of(object->children, [&](Ref child) { return BlockedBelow(child, control, passed); });
}

void Answer(Ref control) {
  if (double pause = control->value; pause > 0 && ScriptHelp::CheckQuickClickTime(pause))
    return Touch::Feel(control, "tooSoon");
  if (control->style == "close") {
    Ref window = WindowOf(control);
    if (!::OnClickClose(window->name)) PanelLogic::OnClickClose(window);
  } else if (control->call.empty() && !control->Link().empty()) {
    Calls::Run("GLCheckLabelLink()", control);
  } else if (control->locked && control->touch.contains("locked")) {
    Touch::Feel(control, "locked");
  } else if (control->kind != Kind::Toggle || control->locked) {
    Calls::Run(control->call, control);
  } else if (control->group.empty() || !control->on) {
    control->Switch(!control->on);
  }
}

}  // namespace

std::string Touch::Blocked(Ref control) {
  if (!control) return "there is no such control";
  if (!UIUtility::IsInputFree()) return "input is locked";
  if (!MessageBoxPanel::dialogs.empty()) return "a dialog waits for an answer";
  if (!control->IsActive()) return control->name + " is not visible";
  if (!control->enabled) return control->name + " is disabled";
  bool passed = false;
  Ref window = WindowOf(control);
  for (Ref panel : UIUtility::OpenPanels()) {
    if (panel == window || passed) {
      if (BlockedBelow(panel, control, passed)) return panel->name + " lies over " + control->name;
      passed = true;
    }
  }
  return {};
}

Ref Touch::Answering(Ref control) {
  while (control) {
    const Object& object = *control;
    bool takesTaps = object.kind == Kind::Button || object.kind == Kind::Toggle || object.kind == Kind::Input;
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
  if (std::string reason = Blocked(control); !reason.empty()) return reason;
  Ref target = Answering(control);
  if (!target) return control->name + " does not answer taps";
  if (std::string reason = Blocked(target); !reason.empty()) return reason;
  Feel(target, "press");
  Feel(target, "release");
  if (target) Answer(target);
  return {};
}

std::string Touch::Click(Ref control) {
  Ref target = Answering(control);
  std::string reason = Blocked(target);
  if (reason.empty()) Answer(target);
  return reason;
}

std::string Touch::Press(Ref control) {
  std::string reason = Blocked(control);
  if (reason.empty()) Feel(Answering(control), "press");
  return reason;
}

std::string Touch::Release(Ref control) {
  if (!control) return "there is no such control";
  Feel(Answering(control), "release");
  return {};
}

std::string Touch::Drag(Ref from, Ref to) {
  if (std::string reason = Blocked(from); !reason.empty()) return reason;
  from = Answering(from);
  to = Answering(to);
  for (const char* event : {"press", "longPress", "dragStart", "drag"}) Feel(from, event);
  Feel(to, "hoverIn");
  Feel(from, "dragEnd");  // the target counts as hovered until the drag has ended
  Feel(to, "hoverOut");
  Feel(from, "release");
  return {};
}

std::string Touch::Drag(Ref surface, glm::vec2 by) {
  if (std::string reason = Blocked(surface); !reason.empty()) return reason;
  surface = Answering(surface);
  distance = by;
  for (const char* event : {"press", "dragStart", "drag", "dragEnd", "release"}) Feel(surface, event);
  return {};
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
