// The president writes what all members read when they come in.
#pragma once

#include "network/wait.h"
#include "ui/window.h"

class CPanelClubEditNotice : public Window {
 public:
  void OnOpen(Ref) override;
  void OnReopen() override {}  ///< he is writing

  void ConfirmNotice();
  CALLS(CPanelClubEditNotice, ConfirmNotice)

 private:
  std::string standard;  ///< what the layout says, for who leaves it empty
  Wait sending;
};

inline CPanelClubEditNotice g_PanelClubEditNotice;
