// What the server tells of the player: balances, level, VIP, recovering points, and what he has used up today.
#pragma once

#include "network/message.h"

class CMsgPlayerAttr : public Message {
 public:
  CMsgPlayerAttr() : Message(MSGTYPE::ATTR) {}

  void ChargeLordHeart();  ///< buys heart points

  void Process(const Json& reply) override;

 private:
  void ProcessInfo(const Json& reply);
  void ProcessSkillPoint(const Json& reply);
  void ProcessDaily(const Json& counters);
  void ProcessLordHeart(const Json& reply);
  void ProcessWings(const Json& reply);

  enum Action {
    ACTION_CMD_INFO = 1, ACTION_CMD_SKILL_POINT = 2, ACTION_CMD_DAILY = 5, WING_INFO = 10, WING_WEAR = 13,
    CHARGE_LORD_HEART = 30, WING_STARUP = 31
  };
};

inline CMsgPlayerAttr g_MsgPlayerAttr;
