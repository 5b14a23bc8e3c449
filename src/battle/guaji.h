// The idle world, in which the heroes fight on by themselves from stage to stage: what the server tells of
// it, how fast it runs, and whether the player looks at it.
#pragma once

#include <optional>
#include <set>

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
  /// He has won it.
  void PassStage();
  double BattleCDBeginTime = 0;  ///< the server allows the next challenge then; 0 for now
  Timer cooldown;                ///< after a victory the client knows it by itself

  // Income of some hours at once, for diamonds.

  int SpeedUpTimes = 0;  ///< bought today
  int TotleUpTimes = 0;  ///< each makes the next one a minute longer, up to a number
  double GetSpeedUpSeconds() const;
  void OnSpeedUp();

  /// Qualities of equipment, 1 to 4, that are sold as soon as they are found.
  std::set<int> guajisell;
  bool IsSellAll() const { return guajisell.size() == 4; }

  // The speed mode: the main character fights in place of his heroes, and everything runs faster.

  bool isMainHeroMode = false;
  double gameSpeed = 1;
  std::optional<Timer> speedMode;  ///< while it runs
  double speedModeLength = 0;
  /// It runs for so many seconds more; 0 ends it.
  void SetMainHeroMode(double seconds);
  /// Shows on the battle tab that it runs.
  void UpdateGuaJiSpeedUpEffect();

  Items GuaJiSpeedRewards;  ///< what it has brought and nobody has taken yet
  void SetSpeedRewards(Items rewards);

  // Rewards for passing certain stages.

  std::set<int> BreakStagePrize;   ///< those that have been claimed, by their type
  bool IsStageGift() const;        ///< one of them has not
  bool IsStageGiftPrompt() const;  ///< and its stage has been passed

 private:
  Ref objGuajiSpeedUpEffect;
};

extern CGuaJi g_GuaJi;

/// Nobody in the idle fight says anything any more.
void CloseGuijiStageTalk();
