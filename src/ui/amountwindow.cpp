#include "ui/amountwindow.h"

#include <algorithm>
#include <cmath>

void AmountWindow::Allow(std::int64_t held, int atOnce) {
  most = int(std::clamp<std::int64_t>(held, 0, atOnce));
  if (Ref slider = FindChild(m_wnd, "Slider")) slider->steps = most + 1;
}

void AmountWindow::Choose(std::int64_t wanted) {
  count = int(std::clamp<std::int64_t>(wanted, 0, most));
  if (Ref slider = FindChild(m_wnd, "Slider")) slider->value = most ? double(count) / most : 0;
  ShowCount();
}

void AmountWindow::OnSliderValueChange() {
  if (Ref slider = FindChild(m_wnd, "Slider")) Choose(std::llround(slider->value * most));
}
