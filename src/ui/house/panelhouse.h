// The home: from here the player looks after what he owns.
#pragma once

#include "ui/window.h"

class CHousePanel : public Window {
 public:
  void OnClickBag();
  CALLS(CHousePanel, OnClickBag)
};

inline CHousePanel g_HousePanel;
