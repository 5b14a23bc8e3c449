// A place whose guard has been beaten: the player sends a hero there, watches him spar, reads what happens to
// him, and takes what he has found.
#pragma once

#include "ui/window.h"

struct DtcombatcustomsTemplate;
struct TrialRecord;

class CPanelTrialFight : public Window {
 public:
  /// Goes there. The window opens when the place can be seen.
  void Enter(int stage);

  void OnOpen(Ref) override;
  void OnClose() override;
  void Draw() override;
  void SecondUpdate(double now) override;

  void SetChooseStageType(int kind);  ///< of training

  void OnClickHero(int slot);
  void OnToggleCheckRoot(int hours);  ///< the first choice or the second
  void OnClickChoose();
  void OnStartTrial();
  void OnClickGetReward();
  CALLS(CPanelTrialFight, OnClickHero, OnToggleCheckRoot, OnClickChoose, OnStartTrial, OnClickGetReward)

 private:
  void DrawChoice(const DtcombatcustomsTemplate& place);
  void DrawTraining(const DtcombatcustomsTemplate& place, const TrialRecord& trial);

  int stage = 0;
  Id hero = 0;     ///< who will be sent
  int length = 1;  ///< which of the choices
  int kind = 1;
  int shown = 0;  ///< events that are due
};

inline CPanelTrialFight g_PanelTrialFight;
