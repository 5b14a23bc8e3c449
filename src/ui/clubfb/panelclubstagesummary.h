// What the player's fight in the club's dungeon has brought. It leads home, at the latest after ten seconds.
#pragma once

#include "ui/window.h"

class QORM_ClubStageSummaryPanel : public Window {
 public:
  void OpenWithData(Json summary);

  void OnOpen(Ref) override;
  void OnClose() override;

  void OnClickLeave();
  CALLS(QORM_ClubStageSummaryPanel, OnClickLeave)

 private:
  struct Summary {
    int isKill = 0;
    std::int64_t damage = 0, contributeCoin = 0;
  };
  Summary summary;
};

inline QORM_ClubStageSummaryPanel g_ClubStageSummaryPanel;
