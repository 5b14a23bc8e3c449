#include "logic/functionopen.h"

#include "data/gamemessage.h"
#include "logic/hero.h"

bool IsFunctionOpened(int level, bool tell) {
  if (level == 0 || g_Hero.GetLevel() >= level) return true;
  if (tell) Tell("ActivityLevelLimit", level);
  return false;
}
