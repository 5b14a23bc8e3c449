// The main city: every building leads into a feature, and above them stands what goes on just now.
#pragma once

#include "ui/window.h"

class CMainCityPanel : public Window {
 public:
  void OnOpen(Ref) override { UpdateActivityBtn(); }
  void SecondUpdate(double) override { UpdateActivityBtn(); }
  void OnPlayerInfo() override { UpdateActivityBtn(); }
  void OnTabShown() override { UpdateEffects(); }

  /// An event has begun, has ended, or has something to tell.
  void UpdateActivityBtn();
  void OnActivityBtnClick();
  CALLS(CMainCityPanel, OnActivityBtnClick)

 private:
  void UpdateEffects();

  int effectID = 0;  ///< of what drifts over the city
  Ref shown;
  bool isComing = false;
};

inline CMainCityPanel g_MainCityPanel;
