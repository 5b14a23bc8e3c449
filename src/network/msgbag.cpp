#include "network/msgbag.h"

#include "logic/bagmgr.h"
#include "ui/buymore/panelstaminacomfirm.h"

void CMsgBag::UseItem(Id item, int count) {
  Begin(USEITEM).append("type", item).append("count", count);
  SendMsg();
}

void CMsgBag::Process(const Json& reply) {
  Json items = reply["ItemInfo"];
  if (!items) return;
  switch (reply["Action"].Int()) {
    case BAGINFO: g_bagMgr.InitBag(items.As<std::vector<CItem>>()); break;
    case UPDATE: g_bagMgr.UpdateBag(items.As<std::vector<CItem>>()); break;
  }
  g_PanelStaminaComfirm.OnBagChanged();
}
