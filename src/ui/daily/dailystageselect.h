// The stages of one kind of daily stages, each harder than the one before.
#pragma once

#include "ui/window.h"

class CDailyStageSelect : public Window {
 public:
  void OpenPanel(int kind);
  void OnKindsChanged();  ///< it closes with its kind

  void OnOpen(Ref) override;
  void Draw() override;

  void OnClickChallenge();
  CALLS(CDailyStageSelect, OpenPanel, OnClickChallenge)

 private:
  int kind = 0;
};

inline CDailyStageSelect g_DailyStageSelect;
