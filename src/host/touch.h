// The finger. What the player does with the mouse on the desktop and what a play does by name take the same
// way. Each returns "" or the reason why the control could not be reached.
#pragma once

#include <glm/vec2.hpp>
#include <string>
#include <string_view>

#include "host/object.h"

namespace Touch {

/// "" when the finger can reach the control now.
std::string Blocked(Ref control);

std::string Tap(Ref control);
std::string Press(Ref control);
std::string Release(Ref control);
/// The last part of a tap, after Press() and Release().
std::string Click(Ref control);
/// One of the further events of a control, by the name under which its layout has a call text for it.
void Feel(Ref control, std::string_view event);
/// Presses one control, moves over the other and lets go there.
std::string Drag(Ref from, Ref to);
/// Presses a control and moves that far over it: to the right and up, in interface units.
std::string Drag(Ref surface, glm::vec2 by);
/// While something is dragged: how far the finger has come.
inline glm::vec2 distance{0};
std::string Slide(Ref slider, double value);
std::string Type(Ref input, std::string_view text);

/// The control that answers a tap at this one: itself or the nearest above it.
Ref Answering(Ref control);

}  // namespace Touch
