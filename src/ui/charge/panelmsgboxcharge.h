// Something falls short, most often diamonds, and can be had for money.
#pragma once

#include "network/wait.h"
#include "ui/window.h"

class CPanelMsgBoxCharge : public Window {
 public:
  enum Kind { Diamonds = 1, Vip, Tickets, FundVip, Fund, FixsoulVip, Hammers };

  /// Opened plainly the box is about diamonds. `value` is the VIP level that FixsoulVip tells.
  void OpenCutom(int kind, std::optional<int> value = {});

  void OnOpen(Ref) override { openType = std::exchange(next, Diamonds); }
  void Draw() override;

  void OnClickYes();
  void OnClickNo();
  CALLS(CPanelMsgBoxCharge, OpenCutom, OnClickYes, OnClickNo)

 private:
  int openType = Diamonds;  ///< what it is about
  int next = Diamonds;      ///< and what it will be when it opens next
  std::optional<int> value;
  Wait answering;
};

inline CPanelMsgBoxCharge g_PanelMsgBoxCharge;

class Cost;
/// What the fund asks for. The box tells what is missing.
Cost FundCost();
