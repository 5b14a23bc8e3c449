// The ways to the game's features. Buttons of the city, links of items and quests all lead there by name:
//
//   {"button": "Building1", "call": "GoTo(\"Gacha\")"}
//
// A feature tells its own way next to its window or its messages; destinations.cpp holds those that need no
// more than a level and a window:
//
//   const Destination kLords("Lord", {FromLevel(ConstantTemplate.LordCrusadeLv)}, [] {
//   g_MsgLord.RequestAllInfo(); },
//                            CPanelMain::BATTLE);
#pragma once

#include <functional>
#include <string>
#include <string_view>
#include <vector>

#include "host/calls.h"

/// Something that must hold before the player may go there. `tell` shows him why he may not.
using Condition = std::function<bool(bool tell)>;

/// The level is a setting, and 0 is open to everybody.
Condition FromLevel(const int& level, std::string_view key = "ActivityLevelLimit");
/// The key of what he reads; "" tells nothing.
Condition When(std::function<bool()> holds, std::string_view key);
/// The time of an event is not up. He reads that in a dialog.
Condition WhileOn(std::function<double()> secondsLeft);

/// What is done there. Most just open a window, which can be given by its name.
struct Arrival {
  Arrival() = default;
  Arrival(const char* window);
  template <class Function>
  requires std::is_invocable_v<Function> Arrival(Function function) : run(std::move(function)) {}
  std::function<void()> run;
};

class Destination {
 public:
  /// The conditions are tested in their order. With a tab the main window goes there first, and all that lies
  /// over it closes; without one the player finds the windows of before when he comes back.
  Destination(std::string_view name, std::vector<Condition> conditions, Arrival arrival, int tab = 0);

  std::string_view name;
  std::vector<Condition> conditions;
  Arrival arrival;
  int tab;
};

/// Brings the player there, or tells him what is missing. True when he is there, or on his way. With a tab he
/// goes to that one first, whatever the destination says.
bool GoTo(std::string name, int tab = 0);

/// Nothing is missing: for locks.
bool IsWayFree(std::string_view name);

/// Opens a window. One that nobody has built yet opens with its title alone. A tab of the main window cannot
/// be closed.
void OpenWindow(std::string_view name, bool isTab = false);
/// Somebody has built it.
bool IsBuilt(std::string_view window);

// A way to get an item may lead away from a window whose views would show through the one that it opens on
// top. They hide until that one closes; the window names them when it opens.
extern std::vector<Ref> PanelOpenOfpanelsChildFalse;
void SetPanelOpenOfpanelsChildFalse();  ///< hides them
void SetPanelOpenOfpanelsChildTrue();   ///< shows those again that it has hidden
CALLABLE_FUNCTION(SetPanelOpenOfpanelsChildFalse);
