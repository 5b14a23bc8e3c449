#include "logic/motor.h"

CMotor g_Motor;
CLEARED_AT_LOGIN(g_Motor);
