#include "network/msglord.h"

#include "data/constanttemplate.h"
#include "logic/hero.h"
#include "logic/lordmgr.h"
#include "ui/window.h"

Request& CMsgLord::RequestAllInfo() { return Ask(ALL_INFO); }

void CMsgLord::OnSecond(double) {
  if (g_LordMgr.hearts.Return(g_Hero.heartpoint, g_LordMgr.GetHeartLimit(),
                              ConstantTemplate.HEART_RESTORE_FREQUENCY))
    UpdatePlayerInfo();
}
