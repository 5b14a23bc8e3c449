// Heroes that are had for medals or diamonds.
#pragma once

#include "network/msgwarrior.h"

class CMsgHeroExchange : public Message {
 public:
  CMsgHeroExchange()
      : Message(MSGTYPE::WARRIOR, {ACTION_WARRIOR_EXCHANGE, ACTION_WARRIOR_NEWRECYCLEEXCUESCHANGE}) {}

  Request& RequestWarriorExchange(int card);  ///< for medals
  Request& CreateExcueChangeMsg(int card);    ///< for diamonds, too

  void Process(const Json& reply) override;
  void OnNewDay() override;

 private:
  enum Action { ACTION_WARRIOR_EXCHANGE = 65, ACTION_WARRIOR_NEWRECYCLEEXCUESCHANGE = 79 };
};

inline CMsgHeroExchange g_MsgHeroExchange;
