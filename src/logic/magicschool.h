// The magic school, where heroes do research.
#pragma once

#include "logic/session.h"

class CMagicSchool {
 public:
  int m_maxQueue = 0;  ///< how many researches can run at once
};

inline CMagicSchool g_MagicSchool;
CLEARED_AT_LOGIN(g_MagicSchool);
