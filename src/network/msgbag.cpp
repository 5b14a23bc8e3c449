#include "network/msgbag.h"

#include "logic/bagmgr.h"

void CMsgBag::Process(const Json& reply) {
  Json items = reply["ItemInfo"];
  if (!items) return;
  switch (reply["Action"].Int()) {
    case BAGINFO: g_bagMgr.InitBag(items.As<std::vector<CItem>>()); break;
    case UPDATE: g_bagMgr.UpdateBag(items.As<std::vector<CItem>>()); break;
  }
}
