// Motorcycle runs.
#pragma once

#include "logic/session.h"

class CMotor {
 public:
  int figthdailytime = 0;  ///< runs left today
};

inline CMotor g_Motor;
CLEARED_AT_LOGIN(g_Motor);
