// Mail.
#pragma once

#include <vector>

#include "network/message.h"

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

  std::vector<Id> taking;  ///< all that he had when he asked for all
};

inline CMsgMail g_MsgMail;
