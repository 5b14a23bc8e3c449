// The hub of five ways to fight. Each opens with a level of its own.
#pragma once

#include "ui/main/destinations.h"
#include "ui/window.h"

class CPanelChallenge : public Window {
 public:
  /// For the tutorial, which names the entry that it will press. All five are in view.
  void OpenPanelByGuide(int) { GoTo("Challenge"); }

  void Draw() override;
  CALLS(CPanelChallenge, OpenPanelByGuide)
};

inline CPanelChallenge g_PanelChallenge;
