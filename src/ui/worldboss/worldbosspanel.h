// The world boss: how he stands, and the fight against him.
#pragma once

#include "ui/window.h"

class CWorldBossPanel : public Window {
 public:
  void Enter();     ///< from elsewhere in the game: asks how he stands
  void ComeBack();  ///< from a fight with him: the next one has to wait

  void OnOpen(Ref) override;
  void Draw() override;

  void OnClickFight();
  void OnClickCountDown();  ///< pays for the next fight not to wait
  void OnClickAutoFight();
  void OnClickOpenInspire();
  void OnClickOpenReward();
  CALLS(CWorldBossPanel, Enter, OnClickFight, OnClickCountDown, OnClickAutoFight, OnClickOpenInspire,
        OnClickOpenReward)
};

inline CWorldBossPanel g_WorldBossPanel;
