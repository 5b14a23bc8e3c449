#include "ui/notice/notice.h"

#include "data/gamemessage.h"
#include "logic/datapool.h"
#include "ui/notice/paneldynamic.h"
#include "ui/notice/paneldynamicred.h"

void ChangeAnnunciateStatus() {
  g_DataPool.bShowAnnunciate = !g_DataPool.bShowAnnunciate;
  MessageBoxPanel::ShowMessage(GameMessage(g_DataPool.bShowAnnunciate ? "AnnunciateOn" : "AnnunciateOff"));
  if (g_DataPool.IsShowAnnunciate()) return;
  g_PanelDynamic.ClearQueue();
  g_PanelDynamicRed.ClearQueue();
}
