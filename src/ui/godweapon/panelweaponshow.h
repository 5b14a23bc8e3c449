// Celebrates a hero's god weapon when it has been activated.
#pragma once

#include <functional>

#include "data/datadef.h"
#include "ui/window.h"

class CPanelWeaponShow : public Window {
 public:
  /// `whenClosed` runs once.
  void Show(Id hero, std::function<void()> whenClosed);

  void Draw() override;
  void OnClose() override;

 private:
  Id heroId = 0;
  std::function<void()> callback;
};

inline CPanelWeaponShow g_PanelWeaponShow;
