#include "network/msgworldboss.h"

Request& CMsgWorldBoss::RequestFightOver() { return Ask(ACTION_FIGHT_OVER).AnsweredBy(ACTION_FIGHT_RESULT); }
