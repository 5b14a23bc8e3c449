// The main character's wings.
#pragma once

#include "logic/session.h"

class CWingMgr {
 public:
  int m_wingLv = 0;

  int GetWingLv() const { return m_wingLv; }
};

inline CWingMgr g_WingMgr;
CLEARED_AT_LOGIN(g_WingMgr);
