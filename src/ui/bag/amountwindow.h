// Windows in which the player chooses how many: with − and +, with the most at one go, or with a slider named "Slider".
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
