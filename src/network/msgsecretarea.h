// The secret area, which players occupy and loot.
#pragma once

#include "network/message.h"

class CMsgSecretArea : public Message {
 public:
  CMsgSecretArea() : Message(MSGTYPE::SECRETAREA) {}

  Request& RequestAllInfo();       ///< how everything stands there, before it is shown
  Request& RequestBuyLootTimes();  ///< buys a loot

  void Process(const Json& reply) override;
  void OnNewDay() override;

 private:
  enum Action { SECRET_BUY_LOOT = 3, SECRET_ALL_INFO = 11 };
};

inline CMsgSecretArea g_MsgSecretArea;
