// All about a mech: what it gives, and to which heroes more. From here it is raised, or the hero who wears it
// gets another one.
#pragma once

#include "ui/mech/mechwindow.h"

class CPanelMechInfo : public Window {
 public:
  /// From the list it tells of the mechs that are chosen from: the list waits behind it.
  void ToOpen(Id mech, bool fromList = false);

  void Draw() override;
  void OnClose() override;

  void OnClickEnc();  ///< strengthen it
  void OnClickEnd();  ///< refine it
  void OnClickChange();
  CALLS(CPanelMechInfo, OnClickEnc, OnClickEnd, OnClickChange)

 private:
  void Raise(MechWindow& window);

  Id entry = 0;
  bool isFromList = false;
};

inline CPanelMechInfo g_PanelMechInfo;
