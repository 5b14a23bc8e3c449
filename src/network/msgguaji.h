// How the idle fight stands.
#pragma once

#include "network/message.h"

class CMsgGuaJi : public Message {
 public:
  CMsgGuaJi() : Message(MSGTYPE::GUAJI) {}
  void Process(const Json& reply) override;

 private:
  enum Action { ACTION_INFO_BASE = 4, ACTION_GUAJISTAGE_AWARD = 12 };
};

inline CMsgGuaJi g_MsgGuaJi;
