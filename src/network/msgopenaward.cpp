#include "network/msgopenaward.h"

#include "host/panels.h"
#include "logic/datapool.h"

void CMsgOpenAward::Process(const Json& reply) {
  if (reply["Action"].Int() != GET_GIFT_PACKAGE) return;
  auto gifts = reply["item"].As<Items>();
  if (gifts.empty()) return;
  g_DataPool.OpenGiftPackage(gifts);
  UIUtility::ShowPanel("GetItemPanel");
}
