// The secret area, which players occupy and loot.
#pragma once

#include "logic/session.h"

class CSecretArea {
 public:
  int m_plunderTimes = 0;     ///< loots left today
  int m_buyPlunderTimes = 0;  ///< loots bought today
};

inline CSecretArea g_SecretArea;
CLEARED_AT_LOGIN(g_SecretArea);
