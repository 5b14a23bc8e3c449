// Which qualities of heroes the quick choice of soul fixing may take.
#pragma once

#include <array>

#include "ui/window.h"

class CPanelFixsoulChoose : public Window {
 public:
  void OnOpen(Ref) override;
  void Draw() override;

  void OnToggle(int choice);  ///< from 1
  void OnToggleAllHave();
  void OnClickConfirm();
  CALLS(CPanelFixsoulChoose, OnToggle, OnToggleAllHave, OnClickConfirm)

 private:
  std::array<bool, 3> chosen{};
};

inline CPanelFixsoulChoose g_PanelFixsoulChoose;
