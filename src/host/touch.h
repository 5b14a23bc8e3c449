// The finger. What the player does with the mouse on the desktop and what a play does take the same way. Where
// a reason is returned it is "", or why the control could not be reached.
//
// Besides its call, which a tap runs, a control may have further call texts, in its layout under "touch":
//
//   press, release            the finger comes and goes, whatever it does in between
//   longPress                 it has rested for half a second; no tap follows then
//   repeat                    again and again while it rests: a button that counts up as long as it is held
//   dragStart, drag, dragEnd  it moves away with the control; once for each movement in between
//   hoverIn, hoverOut         something that is dragged comes over this control and leaves it. What it is
//                             dropped on counts as hovered until dragEnd has run
//   tooSoon                   a tap that its "pause" swallows
//   locked                    a tap while it is locked, in place of its call
//   outside                   of a window: a tap beside it
//   turned                    of a paged list: another page shows
#pragma once

#include <functional>
#include <glm/vec2.hpp>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "host/object.h"

namespace Touch {

// The touch that is under way, for who treats one of its events. Points count to the right and up, in
// interface units.

inline Ref touched;            ///< what the finger holds; an empty handle between touches
inline glm::vec2 point{0};     ///< where it is, from the middle of the screen; it stays when the finger goes
inline glm::vec2 distance{0};  ///< how far it has come since it touched
inline bool isLong = false;    ///< it has rested for half a second before it moved

/// The link of a text that lies under the finger: only the view knows. Without it the first one counts.
inline std::function<std::string(Ref)> linkUnderFinger = [](Ref label) { return label->Link(); };
/// Scrolls what a control lies in until it stands at the top. Only the view knows where that is.
inline std::function<void(Ref)> bringToTop = [](Ref) {};

/// What a finger meets on the screen. Only the view has one.
class Screen {
 public:
  virtual ~Screen() = default;
  /// Scrolls a control into sight and puts the finger on it, at that part of its width.
  virtual std::string Press(Ref control, double part) = 0;
  virtual std::string MoveOver(Ref control) = 0;
  virtual void Move(glm::vec2 by) = 0;  ///< to the right and up
  virtual void Lift() = 0;
  /// What shows and answers a finger, the lowest first. Something may lie over it.
  virtual std::vector<Ref> Controls() = 0;
};
inline Screen* screen = nullptr;

/// What the finger of a play does: it taps the control, unless more is told.
struct Gesture {
  Ref control;
  std::vector<Ref> over = {};            ///< it carries the control there, one after the other, and drops it
  std::optional<glm::vec2> by = {};      ///< it moves that far
  std::optional<double> value = {};      ///< it moves a slider there
  std::optional<std::string> text = {};  ///< what is typed then
  bool stays = false;                    ///< until Lift()
};
/// Every gesture of a play. Without a screen it reaches controls by name, whatever their places.
std::string Do(const Gesture& gesture);
void Lift();

/// It lies in that one, or is it.
inline bool Within(Ref control, Ref above) {
  while (control && control != above) control = control->parent;
  return bool(control);
}

/// "" when the finger can reach the control now.
std::string Blocked(Ref control);
/// What lies over a control and keeps the finger from it: a blocker, a mask without a hole for it, or a page or
/// popup that has opened above.
Ref CoverOf(Ref control);

/// A tap on what is covered goes to the cover.
std::string Tap(Ref control);
/// A tap beside a window.
std::string TapOutside(Ref window);

// The same in steps. Time passes with the host's frames.

std::string Press(Ref control);
void StartDrag();
/// The finger has moved: over which control, if any, and how far since it touched.
void DragOver(Ref control, glm::vec2 distance);
/// Ends a drag, if there is one, and the touch. True when it was a tap: Click() follows then.
bool Release();
std::string Click(Ref control);
/// Lets a finger that rests rest longer.
void Advance(double seconds);

/// Who leads the player by the hand hears of every tap that counts: it gets the control and what that does, and
/// does it.
inline std::function<void(Ref control, const std::function<void()>& act)> onTap = [](Ref, const auto& act) {
  act();
};

/// The same for what he drops on something else.
inline std::function<void(Ref card, Ref over)> onDrop = [](Ref, Ref) {};

/// One of the events above.
void Feel(Ref control, std::string_view event);

/// Presses one control long, moves over others and lets go over the last.
std::string Drag(Ref from, const std::vector<Ref>& over);
/// Presses a control and moves that far over it: a map or a paged list goes with the finger.
std::string Drag(Ref surface, glm::vec2 by);
std::string Slide(Ref slider, double value);
std::string Type(Ref input, std::string_view text);

/// The control that answers a tap at this one: itself or the nearest above it.
Ref Answering(Ref control);
/// What moves under a finger at this control, if nothing is dragged: a map or a paged list.
Ref MovedBy(Ref control);
void MoveContent(Ref moved, glm::vec2 by);

}  // namespace Touch

/// A card that is dragged.
namespace FlingCard {

/// A copy of `card` that follows the finger until it lets go, then it is gone; what it shows is the caller's
/// business. `hidesSource` hides what it was taken from meanwhile. Outside a touch it is an empty handle.
Ref BeginFly(Ref source, Ref card, Ref parent, bool hidesSource = false);
/// The copy that flies now, if any.
Ref Flying();

}  // namespace FlingCard
