#include "network/msgmotor.h"

#include "data/constanttemplate.h"
#include "logic/motor.h"

void CMsgMotor::OnNewDay() { g_Motor.figthdailytime = ConstantTemplate.MotorDailyTime; }
