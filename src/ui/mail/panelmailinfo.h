// One mail: its text, what it brings, or the fight of which it tells. It closes when the mail is gone.
#pragma once

#include "lib/json.h"
#include "ui/window.h"

class CPanelMailInfo : public Window {
 public:
  void Open(Id mail);

  void Draw() override;
  void OnClose() override;

  void OnClickMail();    ///< takes what is in it
  void OnClickReplay();  ///< watches the fight
  CALLS(CPanelMailInfo, OnClickMail, OnClickReplay)
};

inline CPanelMailInfo g_PanelMailInfo;
