// How often the player has been in the stages of an activity, and when he may go there again.
#pragma once

#include "network/message.h"

class CMsgActivityStage : public Message {
 public:
  CMsgActivityStage() : Message(MSGTYPE::ACTIVITY) {}
  void Process(const Json& reply) override;
  void OnNewDay() override;

 private:
  enum Action { UPDATE_COUNT = 2 };
};

inline CMsgActivityStage g_MsgActivityStage;
