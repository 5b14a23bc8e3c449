#include "logic/switches.h"

#include "logic/session.h"

CSwitches g_Switches;
CLEARED_AT_LOGIN(g_Switches);
