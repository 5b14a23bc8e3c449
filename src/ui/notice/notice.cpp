#include "ui/notice/notice.h"

#include "data/constanttemplate.h"
#include "data/gamemessage.h"
#include "host/panels.h"
#include "logic/session.h"
#include "ui/notice/paneldynamic.h"
#include "ui/notice/paneldynamicred.h"

namespace {

bool isOff = false;  ///< the player has turned them off
CLEARED_AT_LOGIN(isOff);

}  // namespace

bool IsShowAnnunciate() {
  return !isOff || std::ranges::any_of(ConstantTemplate.SPECIAL_UI, UIUtility::IsPanelShowing);
}

void ChangeAnnunciateStatus() {
  isOff = !isOff;
  Tell(isOff ? "AnnunciateOff" : "AnnunciateOn");
  if (IsShowAnnunciate()) return;
  g_PanelDynamic.ClearQueue();
  g_PanelDynamicRed.ClearQueue();
}
