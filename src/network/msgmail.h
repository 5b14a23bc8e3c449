// Mail.
#pragma once

#include "network/message.h"

namespace MSGTYPE {
constexpr int MAIL = 4;
}

class CMsgMail : public Message {
 public:
  CMsgMail() : Message(MSGTYPE::MAIL) {}

  Request& CreateGetPrize(Id mail);      ///< takes what is in a mail, and the mail is gone
  Request& GetAllPrize();                ///< the same with all that he has now
  Request& RequestFightReplay(Id mail);  ///< the fight of which the mail tells begins

  void Process(const Json& reply) override;

 private:
  enum Action {
    ACTION_MAIL_INFO = 1,
    ACTION_MAIL_GET = 3,
    ACTION_MAIL_GETALL = 5,
    ACTION_MAIL_NEW = 7,
    ACTION_FIGHT_REPLAY = 21
  };
};

inline CMsgMail g_MsgMail;
