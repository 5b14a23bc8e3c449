// The institutes of the magic school, and what happens in them.
#pragma once

#include "ui/window.h"

class CPanelMagicSchool : public Window {
 public:
  void OnOpen(Ref) override { OnRefresh(); }
  void OnRefresh() override;
  void OnPlayerInfo() override { OnRefresh(); }
  void OnLevelUp() override { OnRefresh(); }
  void OnFightOver(bool) override { OnRefresh(); }

  void OnClickStudioItem();
  void OnClickResearchList();  ///< one more research at the same time
  CALLS(CPanelMagicSchool, OnClickStudioItem, OnClickResearchList)
};

inline CPanelMagicSchool g_PanelMagicSchool;

/// Offers the player to have one more research at the same time. `isNeeded`: he was about to begin one.
void OfferResearch(bool isNeeded);
