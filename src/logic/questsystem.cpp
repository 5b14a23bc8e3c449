#include "logic/questsystem.h"

#include "host/scripthelp.h"

void CQuestSystem::QuickGo(int type) { ScriptHelp::Record("QuickGo", type); }
