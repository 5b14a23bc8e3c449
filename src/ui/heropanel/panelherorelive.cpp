#include "ui/heropanel/panelherorelive.h"

#include <algorithm>

void CHeroRelivePanel::OnOpenRelive(int tab) {
  tag = tab;
  UIUtility::ShowPanel("HeroRelivePanel");
}

void CHeroRelivePanel::OnOpen(Ref) {
  // Another account may not be as far.
  const bool isOpen = tag >= 1 && tag <= std::ssize(m_wnd->controls) && !m_wnd[tag - 1]->locked;
  m_wnd[isOpen ? tag - 1 : 0]->Switch(true);
}

void CHeroRelivePanel::OnClose() {
  tag = int(std::ranges::find(m_wnd->controls, true, [](Ref tab) { return tab->on; }) -
            m_wnd->controls.begin()) +
        1;
}
