// The mailbox: all mail, the newest first. A tap opens one, and a button takes what is in all of them.
#pragma once

#include "ui/window.h"

class CPanelMailBox : public Window {
 public:
  void Draw() override;

  void OnClickMail();
  void OnClickAllMail();
  CALLS(CPanelMailBox, OnClickMail, OnClickAllMail)
};

inline CPanelMailBox g_PanelMailBox;
