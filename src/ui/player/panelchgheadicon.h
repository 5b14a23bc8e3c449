// The player chooses one of his heroes for his head.
#pragma once

#include "lib/json.h"
#include "ui/window.h"

class CPanelChgHeadIcon : public Window {
 public:
  void OnOpen(Ref) override;
  void Draw() override;

  void OnSelectHead();
  void OnOK();
  CALLS(CPanelChgHeadIcon, OnSelectHead, OnOK)

 private:
  Id chosen = 0;
};

inline CPanelChgHeadIcon g_PanelChgHeadIcon;
