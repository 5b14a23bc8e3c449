// Refines a mech: each level raises all that strengthening gives it.
#pragma once

#include "ui/cost.h"
#include "ui/mech/mechwindow.h"

class CMechRefinePanel : public MechWindow {
 public:
  CMechRefinePanel() : MechWindow("MechRefinePanel") {}

  void OnClickBtnRefine();
  void OnClickMatralIndex(int place);  ///< from 1
  CALLS(CMechRefinePanel, OnClickBtnRefine, OnClickMatralIndex, OnClickCurEquip, OnClickLeft, OnClickRight)

 private:
  void ShowLevels(const CTreasure& mech) override;
};

inline CMechRefinePanel g_MechRefinePanel;
