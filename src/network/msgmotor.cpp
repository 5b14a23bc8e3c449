#include "network/msgmotor.h"

#include "data/constanttemplate.h"
#include "logic/counters.h"
#include "logic/motor.h"

namespace {

const DailyCounter kRuns("motocycle_num", g_Motor.figthdailytime,
                         [] { return ConstantTemplate.MotorDailyTime; });

}  // namespace
