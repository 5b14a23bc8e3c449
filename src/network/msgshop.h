// Shops: their pages, and what is bought there.
#pragma once

#include "network/message.h"

class CMsgShop : public Message {
 public:
  CMsgShop() : Message(MSGTYPE::SHOP) {}

  void BuyShopItem(int shop, Id goods);

  void Process(const Json& reply) override;

 private:
  enum Action { SHOP = 1, SHOP_BUY_ITEM = 9 };
};

inline CMsgShop g_MsgShop;
