// The first gift of the main stages that has not been taken.
#pragma once

#include "logic/session.h"

class CStageGift {
 public:
  int progress = 0, firstProgress = 0;  ///< now, and when it was first told
  bool hasChanged = false;              ///< since then
  bool isTaken = false;                 ///< it has been taken after all

  void SetProgress(int now) {
    hasChanged = isTold && now != progress;
    if (!isTold) firstProgress = now;
    isTold = true;
    progress = now;
  }

 private:
  bool isTold = false;
};

inline CStageGift g_StageGift;
CLEARED_AT_LOGIN(g_StageGift);
