// The bonuses of the expedition: three after every second gate, of which the player buys what his stars pay.
#pragma once

#include <vector>

#include "network/wait.h"
#include "ui/window.h"

class CPanelExpedBuff : public Window {
 public:
  void OnOpen(Ref) override;
  void Draw() override;

  void OnClickAttBtn(int buff);  ///< chooses it or no longer, from 1
  void OnClickConfirm();
  CALLS(CPanelExpedBuff, OnClickAttBtn, OnClickConfirm)

 private:
  void Buy();

  std::vector<int> chosen;  ///< in the order of the taps
  bool goesOn = false;      ///< another choice follows this one
  Wait buying;
};

inline CPanelExpedBuff g_PanelExpedBuff;
