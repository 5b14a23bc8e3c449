#include "logic/stages.h"

#include "logic/session.h"

CStages g_Stages;
CLEARED_AT_LOGIN(g_Stages);
