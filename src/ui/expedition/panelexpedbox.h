// A chest of the expedition. It opens once for nothing and once more for diamonds.
#pragma once

#include "network/request.h"
#include "ui/window.h"

class CPanelExpedBox : public Window {
 public:
  /// Opens the chest that the stars have reached, or the one in hand once more, and shows what was in it.
  Request& OpenNext();
  /// The same out of a raid's report. The raid goes on when it closes.
  void OpenInRaid();

  void OnOpen(Ref) override;
  void Draw() override;
  void OnClose() override { isInRaid = false; }
  void OnClickClose() override;

  void OnClickOpenBox();        ///< in the window after the fight
  void OnClickNormalConfirm();  ///< shows what it costs to open it again
  void OnClickFirstConfirm();   ///< pays that
  CALLS(CPanelExpedBox, OnClickOpenBox, OnClickNormalConfirm, OnClickFirstConfirm)

 private:
  bool isInRaid = false;
  bool isOffered = false;  ///< the second opening, in place of what the first has brought
};

inline CPanelExpedBox g_PanelExpedBox;
