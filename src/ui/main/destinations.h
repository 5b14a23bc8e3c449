// The ways to the game's features. Buttons of the city, links of items, quests and the window after a defeat
// lead there by name:
//
//   {"button": "Building1", "call": "GoTo(\"Gacha\")"}
//
// A feature tells its ways next to its window or its messages:
//
//   const Destination kLords("Lord Link7", {FromLevel(ConstantTemplate.LordCrusadeLv)},
//                            [] { g_MsgLord.RequestAllInfo(); });
//
// No two ways have the same name.
#pragma once

#include <functional>
#include <string>
#include <string_view>
#include <vector>

#include "host/calls.h"

/// What is done there. Most just open a window, which can be given by its name. On a tab of the main window
/// nothing may be left to do.
struct Arrival {
  Arrival() = default;
  Arrival(const char* window) : window(window) {}
  template <class Function>
  requires std::is_invocable_v<Function> Arrival(Function function) : run(std::move(function)) {}

  std::string_view window;
  std::function<void()> run;
};

class Destination {
 public:
  /// Something that must hold before the player may go there. `tell` shows him why he may not.
  using Condition = std::function<bool(bool tell)>;

  /// All its names, with blanks between them: "Gacha Link24" is also what items call 24 in their column
  /// "hyperlink". The conditions are tested in their order. With a tab the main window goes there first, and
  /// all that lies over it closes; without one the player finds the windows of before when he comes back.
  Destination(std::string_view names, std::vector<Condition> conditions, Arrival arrival = {}, int tab = 0);
  Destination(const Destination&) = delete;

  /// The way of that name, or none.
  static const Destination* Find(std::string_view name);

  /// Nothing is missing. `tell` shows him what is.
  bool IsFree(bool tell = false) const;
  /// Brings him there: see GoTo.
  bool Go(int from = 0) const;

 private:
  std::string_view names;
  std::vector<Condition> conditions;
  Arrival arrival;
  int tab;
};

/// The level is a setting, and 0 is open to everybody.
Destination::Condition FromLevel(const int& level, std::string_view key = "ActivityLevelLimit");
/// One of the daily ways to play, by its row, names a stage, and that is compared with his level.
Destination::Condition FromGathered(std::size_t position);
/// The key of what he reads; "" tells nothing.
Destination::Condition When(std::function<bool()> holds, std::string_view key);
/// The time of an event is not up. He reads that in a dialog.
Destination::Condition WhileOn(std::function<double()> secondsLeft);

/// Brings the player there, or tells him what is missing. True when he is there, or on his way. `from` is the
/// tab to which he goes first when the destination has none: the city, say, which he finds when he comes
/// back.
bool GoTo(std::string name, int from = 0);

/// Nothing is missing: for locks. `tell` shows him what is.
bool IsWayFree(std::string_view name, bool tell = false);

/// For windows that lead to several features: each button that goes somewhere, `"call": "GoTo(\"Arena\")"`, and
/// has a "Lock" shows that while its way isn't free, and turns grey: its "Icon" alone, if it has one.
void ShowLocks(Ref window);

// A way to get an item may lead away from a window whose views would show through the one that it opens on
// top. They hide until that one closes; the window names them when it opens.
extern std::vector<Ref> PanelOpenOfpanelsChildFalse;
void SetPanelOpenOfpanelsChildFalse();  ///< hides them
void SetPanelOpenOfpanelsChildTrue();   ///< shows those again that it has hidden
