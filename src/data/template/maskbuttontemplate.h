#pragma once

#include "data/template.h"

/// Controls that the server can take away.
struct MaskButtonTemplate {
  int id;
  int type;        ///< the switch that hides it, see CSwitches::CheckSystemSwitch()
  std::string ui;  ///< its window
  int buttonid;    ///< its position there
};
