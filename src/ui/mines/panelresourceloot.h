// The mines of the player's area, in pages: gold and diamonds. What he looks at closer opens windows of its own,
// which close with this one.
#pragma once

#include "ui/window.h"

class CResourceLoot : public Window {
 public:
  /// A PlunderType. Without diamonds he sees gold.
  void OpenPanel(int type);
  /// All mines have been told anew: what was looked at closer may be long gone.
  void BeginAnew();

  void OnOpen(Ref) override;
  void Draw() override;
  void OnClose() override { CloseDetails(); }
  void SecondUpdate(double) override;

  void OnClickToggle(int type);
  void OnClickPageUp() { Turn(-1); }
  void OnClickPageDown() { Turn(1); }
  void OnClickPageMine(Id mine);
  void OnClickMine() { UIUtility::ShowPanel("ResourceMinePanel"); }
  CALLS(CResourceLoot, OpenPanel, OnClickToggle, OnClickPageUp, OnClickPageDown, OnClickPageMine, OnClickMine)

 private:
  void CloseDetails();
  void Turn(int pages);

  int area = 0;              ///< whose mines have been asked for
  int shown = 0;             ///< the PlunderType
  std::map<int, int> pages;  ///< by type: the one that shows, from 0
};

inline CResourceLoot g_ResourceLoot;
