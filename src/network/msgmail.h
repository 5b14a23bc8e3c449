// Mail.
#pragma once

#include "network/message.h"

class CMsgMail : public Message {
 public:
  CMsgMail() : Message(MSGTYPE::MAIL) {}
  void Process(const Json& reply) override;

 private:
  enum Action { ACTION_MAIL_INFO = 1, ACTION_MAIL_GET = 3, ACTION_MAIL_GETALL = 5, ACTION_MAIL_NEW = 7 };
};

inline CMsgMail g_MsgMail;
