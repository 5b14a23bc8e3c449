// What the world boss has brought in the end, killed or not.
#pragma once

#include "logic/worldboss.h"
#include "ui/window.h"

class CWorldBossSummaryPanel : public Window {
 public:
  void OpenNew();  ///< what the server has told last

  void OnOpen(Ref) override;

 private:
  WorldBossSummary shown;
};

inline CWorldBossSummaryPanel g_WorldBossSummaryPanel;
