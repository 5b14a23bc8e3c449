// Finds a place on the screen for every control of a window, from its kind, nesting, name and style. Nothing of
// it knows a single window, so a new layout is readable and usable without a line about places.
//
// A layout helps with "style", and a "place" overrules everything:
//
//   of a window     page (fills the screen), popup (a box in the middle), tips (the same, nothing dimmed behind),
//                   strip (a line of notice near the top), hud (lies open over the scene)
//   of a label      title, big, small, logo, left, center, right
//   of a button     main (the one that matters), quiet, close
//   of a picture    icon, big (a banner), badge (in a corner), cover (behind or around its whole parent), selected
//   of a group      popup (over its window), row (side by side), column, bar (along the lower edge), top
//   of a list       tabs, strip (both run sideways)
#pragma once

#include <unordered_map>
#include <vector>

#include "view/canvas.h"

namespace View {

/// The screen that windows are laid out for. "place" counts in it.
constexpr float kWidth = 720, kHeight = 1280;

/// How a control is drawn.
enum class Look {
  Nothing,  ///< only feels the finger
  Dim, Page, Popup, Strip, Panel, Header, RowPlate, CellPlate, Selected,
  Text, Caption, Title, Logo, Icon, Banner, Frame, Badge, Dot, Stamp,
  Button, MainButton, QuietButton, SignButton, Close, Tab, Check, Slider, Bar, Input, Scene, Footer,
};

/// A control in its place. A list of them is in the order in which they are drawn.
struct Spot {
  Ref object;
  Look look = Look::Nothing;
  Rect rect;
  Rect clip{0, 0, kWidth, kHeight};
  Paragraph text;
  Align align = Align::Center;
};

/// What can be scrolled, and how far it has been: of a list since the top of its first row.
struct Scrolling {
  float offset = 0;  ///< kept by the finger
  float line = 0;    ///< height of a row, or width where it runs sideways; 0: no list
  float most = 0;    ///< the offset at which the last control shows whole
  float room = 0;    ///< what shows at once
  bool sideways = false;
};
using Scrolled = std::unordered_map<Ref, Scrolling>;

/// The controls of a window that show now. Full is true when nothing behind it can be seen.
struct Arranged {
  std::vector<Spot> spots;
  bool full = false;
};
Arranged Arrange(Ref window, Scrolled& scrolled);

}  // namespace View
