// The bag: what it gains and loses, what the player does with his items, and rewards that show by themselves.
#pragma once

#include "data/datadef.h"
#include "network/message.h"

namespace MSGTYPE {
constexpr int BAG = 100;
}

class CMsgBag : public Message {
 public:
  CMsgBag() : Message(MSGTYPE::BAG) {}

  Request& UseItem(Id item, int count = 1);
  /// Opens boxes of which the player takes one of the rewards.
  Request& UseItemWithChoose(Id item, Id reward, int count);
  Request& SellItem(Id item, int count);
  Request& ShopSellItem(const Items& items);  ///< for gold, in a shop
  Request& CompoundItem(Id item, int count);  ///< makes so many of it
  /// Buys the next step of a bag's size.
  Request& BagDilatation(BagSizeType::Type bag);

  void Process(const Json& reply) override;

 private:
  enum Action {
    BAGINFO = 1,
    UPDATE,
    Compound = 5,
    ACTION_ITEM_SELL,
    USEITEM,
    SHOPSELLFORGOD,
    SHOWTIPSREWARD = 10,
    SHOWLABELREWARD,
    SHOWLABELREWARDANOTHER,
    SHOWTIPSREWARD_NEW = 20,
    BAGCAPACITYDATA,
    BAGCAPACITY
  };
};

inline CMsgBag g_MsgBag;
