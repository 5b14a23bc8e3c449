// The main city: every building leads into a feature, and above them stands what goes on just now.
#pragma once

#include <vector>

#include "ui/window.h"

struct CityEventRow;

class CMainCityPanel : public Window {
 public:
  void OnOpen(Ref) override { UpdateEffects(); }
  void Draw() override;
  void Update(double) override;
  void SecondUpdate(double) override { UpdateEffects(); }
  void OnTabShown() override { UpdateEffects(); }

  void OnActivityBtnClick();
  CALLS(CMainCityPanel, OnActivityBtnClick)

 private:
  void UpdateEffects();

  std::vector<const CityEventRow*> events;  ///< that the bar shows
  int effectID = 0;                         ///< of what drifts over the city
  Ref shown;
  bool isComing = false;
};

inline CMainCityPanel g_MainCityPanel;
