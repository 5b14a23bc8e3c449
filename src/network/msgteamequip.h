// The main character's equipment.
#pragma once

#include "network/message.h"

class CMsgTeamEquip : public Message {
 public:
  CMsgTeamEquip() : Message(MSGTYPE::TEAMEQUIP) {}
  void Process(const Json& reply) override;

 private:
  enum Action {
    ACTION_EQUIP_DECOMPOSE = 4, ACTION_EQUIP_DETAIL = 8, ACTION_EQUIP_BAG = 9, ACTION_EQUIP_ADVANCE = 10,
    ACTION_EQUIP_POS = 11, ACTION_QUICK_DECOMPOSE = 19, ACTION_QUICK_WEAR_RETURN = 21, ACTION_EQUIP_SELL = 22,
    ACTION_ADVANCE_INFO = 34
  };
};

inline CMsgTeamEquip g_MsgTeamEquip;
