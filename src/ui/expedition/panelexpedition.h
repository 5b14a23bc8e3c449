// The expedition: how far this run has come, and the next gate.
#pragma once

#include "ui/window.h"

class CPanelExpedition : public Window {
 public:
  void OnOpen(Ref) override;
  void Draw() override;
  void OnClose() override;
  void OnClickClose() override;
  void OnFightBegin() override { ShowGate(false); }

  void OnClickGoEx();    ///< shows the three difficulties of the next gate
  void OnClickPlayer();  ///< fights at the one that was tapped
  void OnClickAdjust();  ///< puts the team into another order
  void OnClickBuff();
  void OnClickRaid();
  void OnClickReTryOpen();
  CALLS(CPanelExpedition, OnClickGoEx, OnClickPlayer, OnClickAdjust, OnClickBuff, OnClickRaid,
        OnClickReTryOpen)

 private:
  void ShowGate(bool shown);
};

inline CPanelExpedition g_PanelExpedition;
