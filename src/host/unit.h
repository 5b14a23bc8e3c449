// Battle units as the host sees them. It plays what their models do and tells the client of hits and ends:
// see BehaviourManager in host/client.h, which knows a unit by its number.
//
// How long a clip takes and what happens in it is told in assets/clips.json, by avatar and state:
//
//   {"": {"Dodge": {"seconds": 0.5},                     whatever the avatar; then it stands again
//         "Dead": {},                                    lasts
//         "Appear": {"seconds": 1.2, "events": [[1.1, "AppearEnd"]]},
//         "Spell1": {"seconds": 2, "blows": [0.6, 1.5]}},  all blows fall between these; it ends with CastEnd
//    "1315101": {"Spell1": {"seconds": 1, "blows": [0.8, 0.8], "events": [[0.1, "PlaySound", "78"]]}}}
#pragma once

#include <string>
#include <string_view>

#include "host/object.h"

/// The host's part of a unit.
struct ScriptUnit {
  Ref object;  ///< the unit's root; its `animation` is what the unit does
  int instanceId = 0;
  std::string avatar;  ///< whose clips it plays
  Ref hudPanelObj;     ///< the controls over its head; there once the unit has started
  bool applyRootMotion = true;
  double since = 0;   ///< when the running state began, by the clock of the scene
  double struck = 0;  ///< when its last blow fell, by the same

  /// Plays a state. One that lasts is what the unit goes back to after each that ends. One that plays already
  /// goes on, or begins anew with `again`.
  void Play(std::string_view state, bool again = false);
  void Stop(std::string_view state);  ///< of one that lasts: it stands again
  /// Plays a skill with so many blows, at least one; other states just play.
  void CallSpell(std::string_view state, int blows = 0);
  /// Plays the entrance, which ends with AppearEnd.
  void CallAppear(std::string_view state = "Appear");
  bool IsCurrrentAnimationName(std::string_view state) const;
  /// What its clips were still to tell is not told any more.
  void StopEvents();

  void AddFloatingText(std::string_view text, int style);
  void SetHudTargetHeight(float height);
  void AcquireHightLight();
  void ClearPPEffect();

 private:
  friend void AdvanceUnits();
  bool started = false;
  std::string lasting = "Idle";
  double until = 0;  ///< when the running state ends, in game time; 0 for one that lasts
};

/// Makes an object a battle unit. The client gives it its number; in the next step it starts.
ScriptUnit& AddScriptUnit(Ref root);
/// The host's part of a unit; without one, or once the unit is gone, what is asked of it is lost.
ScriptUnit& GetScriptUnit(Ref root);

/// Reads the clips; returns what is wrong.
std::string LoadClips();
void AdvanceUnits();
