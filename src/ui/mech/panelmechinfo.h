// All about a mech: what it gives, and to which heroes more. From here the hero who wears it gets another one.
#pragma once

#include "ui/window.h"

class CPanelMechInfo : public Window {
 public:
  /// From the list it tells of the mechs that are chosen from: the list waits behind it.
  void ToOpen(Id mech, bool fromList = false);

  void OnOpen(Ref) override { Fresh(); }
  void OnClose() override;
  void OnHeroes() override { Fresh(); }
  void OnPlayerInfo() override { Fresh(); }

  void OnClickChange();
  CALLS(CPanelMechInfo, OnClickChange)

 private:
  void Fresh();

  Id entry = 0;
  bool isFromList = false;
};

inline CPanelMechInfo g_PanelMechInfo;
