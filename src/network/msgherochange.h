// The main character's rebirths and dresses.
#pragma once

#include "network/message.h"

class CMsgHeroChange : public Message {
 public:
  CMsgHeroChange() : Message(MSGTYPE::HEROCHANGE) {}
  void Process(const Json& reply) override;

 private:
  enum Action {
    ACTION_INFO = 1, ACTION_MAIN_TRASFER_UP, ACTION_MAIN_CHANGESKILL, ACTION_MAIN_DRESSCLOSELOCK, ACTION_MAIN_DRESSCLOSE
  };
};

inline CMsgHeroChange g_MsgHeroChange;
