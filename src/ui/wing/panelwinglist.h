// All kinds of wings, one of them closer up. The player unlocks them, wears one and raises their stars.
#pragma once

#include "data/template/wingtemplate.h"
#include "network/wait.h"
#include "ui/window.h"

class CPanelWingList : public Window {
 public:
  /// Shows that kind, or the first one of the list to who wears none.
  void OpenPanel(int kind);

  void Draw() override;

  void OnClickWingItem();
  void OnClickUnLock();
  void OnClickChange();  ///< wears them
  void OnClickStarUp();
  void OnClickMaterial();
  CALLS(CPanelWingList, OpenPanel, OnClickWingItem, OnClickUnLock, OnClickChange, OnClickStarUp,
        OnClickMaterial)

 private:
  void DrawStars(const WingTemplate& now);
  void DrawAttributes(const WingTemplate& now);
  /// The star that its material leads to: the first one of wings that he doesn't own. nullptr at the highest.
  const WingTemplate* Next() const;

  int kind = 0;  ///< the one that shows
  Wait asking;
};

inline CPanelWingList g_PanelWingList;
