// A mech that was tapped in the bag: what it gives, and the ways to make more of it.
#pragma once

#include "ui/window.h"

class CBagMechTipsPanel : public Window {
 public:
  void OpenPanel(Id mech);

  void OnOpen(Ref) override { Fresh(); }
  void OnHeroes() override { Fresh(); }

  void OnClickBtnStrength();
  void OnClickBtnRefine();
  CALLS(CBagMechTipsPanel, OnClickBtnStrength, OnClickBtnRefine)

 private:
  void Fresh();

  Id entry = 0;
};

inline CBagMechTipsPanel g_BagMechTips;
