// The idle world, in which the heroes fight on by themselves from stage to stage: what the server tells of
// it, how fast it runs, and whether the player looks at it.
#pragma once

#include <optional>

#include "host/calls.h"
#include "lib/clock.h"
#include "lib/json.h"
#include "logic/session.h"

class CGuaJi {
 public:
  /// Windows lie before the idle fight. It goes on, but nobody hears or reads anything of it.
  static bool IsOutOfSight();
  /// The main window uncovers the idle world or covers it, with or without the chat.
  void SetVisible(bool visible, bool chat);

  // A finger turns the view.
  void StartDrag();
  void OnDrag();
  CALLS(CGuaJi, StartDrag, OnDrag)

  /// The main stage in which the heroes fight by themselves: the player's own, or the nearest that there is.
  static int GetStage();
  int fought = 0;  ///< his own when the last fight for it began
  Timer won{0};    ///< since the last victory
  /// He has won that, and comes back from it.
  void PassStage();
  double BattleCDBeginTime = 0;  ///< the server allows the next challenge then; 0 for now
  Timer cooldown;                ///< after a victory the client knows it by itself

  // The speed mode: the main character fights in place of his heroes, and everything runs faster.

  bool isMainHeroMode = false;
  double gameSpeed = 1;
  std::optional<Timer> speedMode;  ///< while it runs
  double speedModeLength = 0;
  /// It runs for so many seconds more; 0 ends it.
  void SetMainHeroMode(double seconds);
  /// Shows on the battle tab that it runs.
  void UpdateGuaJiSpeedUpEffect();

 private:
  Ref objGuajiSpeedUpEffect;
};

extern CGuaJi g_GuaJi;

/// Nobody in the idle fight says anything any more.
void CloseGuijiStageTalk();
