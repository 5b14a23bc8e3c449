// The stages in which single heroes tell their stories.
#pragma once

#include "logic/session.h"

class CHeroStage {
 public:
  int m_challengeBuy = 0;  ///< challenges bought today
};

inline CHeroStage g_HeroStage;
CLEARED_AT_LOGIN(g_HeroStage);
