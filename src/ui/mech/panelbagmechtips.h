// A mech that was tapped in the bag: what it gives, and the ways to make more of it.
#pragma once

#include "ui/window.h"

class CBagMechTipsPanel : public Window {
 public:
  void OpenPanel(Id mech);

  void Draw() override;

  void OnClickBtnStrength();
  void OnClickBtnRefine();
  CALLS(CBagMechTipsPanel, OnClickBtnStrength, OnClickBtnRefine)

 private:
  Id entry = 0;
};

inline CBagMechTipsPanel g_BagMechTips;
