// What he and others have fought in the club war. Each fight can be seen again.
#pragma once

#include "ui/window.h"

class CPanelClubWarReplay : public Window {
 public:
  void OnOpen(Ref) override;
  void Draw() override;

  void OnClickReview();
  CALLS(CPanelClubWarReplay, OnClickReview)
};

inline CPanelClubWarReplay g_PanelClubWarReplay;
