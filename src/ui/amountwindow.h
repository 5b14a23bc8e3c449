// Windows in which the player chooses how many: with buttons for one more, one less and the most, or with a
// slider named "Slider". Such a window says how many it allows, and shows what is chosen:
//
//   void CPanelSell::OnOpen(Ref) { Allow(g_bagMgr.GetItemCount(item), 100), Choose(1); }
//   void CPanelSell::ShowCount() { m_wnd[Count]->text = Format("%d/%d", count, most); }
#pragma once

#include "network/wait.h"
#include "ui/window.h"

class AmountWindow : public Window {
 public:
  void OnClickAdd() { Choose(count + 1); }
  void OnClickDec() { Choose(count - 1); }
  void OnClickMax() { Choose(most); }
  void OnSliderValueChange();

 protected:
  /// So many can be chosen.
  void Allow(std::int64_t held, int atOnce);
  /// As many of these as are allowed, but no less than none.
  void Choose(std::int64_t wanted);
  virtual void ShowCount() = 0;

  int count = 0, most = 0;
};
