// Makes as few and as large energy blocks as possible of all that the player has.
#pragma once

#include "network/wait.h"
#include "ui/window.h"

class CMechCombinePanel : public Window {
 public:
  void ToOpen();  ///< tells the player when he has none

  void Draw() override;

  void OnClickComfire();
  CALLS(CMechCombinePanel, OnClickComfire)
};

inline CMechCombinePanel g_MechCombinePanel;
