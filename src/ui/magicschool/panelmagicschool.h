// The institutes of the magic school, and what happens in them.
#pragma once

#include "ui/window.h"

class CPanelMagicSchool : public Window {
 public:
  void Draw() override;

  void OnClickStudioItem();
  void OnClickResearchList();  ///< one more research at the same time
  CALLS(CPanelMagicSchool, OnClickStudioItem, OnClickResearchList)
};

inline CPanelMagicSchool g_PanelMagicSchool;

/// Offers the player to have one more research at the same time. `isNeeded`: he was about to begin one.
void OfferResearch(bool isNeeded);
