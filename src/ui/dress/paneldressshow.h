// Celebrates a dress of which the player has got the last part.
#pragma once

#include "ui/window.h"

class CDressShowPanel : public Window {
 public:
  void OpenPanel(int dress);

  void OnOpen(Ref wnd) override;
  void OnClose() override;  ///< the window of the part has nothing left to offer and closes as well
  CALLS(CDressShowPanel, OpenPanel)

 private:
  int dressId = 0;
};

inline CDressShowPanel g_DressShowPanel;
