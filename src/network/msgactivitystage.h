// The daily stages: which kinds are open, and how often the player may still fight there.
#pragma once

#include "network/message.h"

namespace MSGTYPE {
constexpr int ACTIVITY = 110;
}

class CMsgActivityStage : public Message {
 public:
  CMsgActivityStage() : Message(MSGTYPE::ACTIVITY) {}

  Request& QueryOpenDailyStage();  ///< how it stands on the new day, before the window opens

  void Process(const Json& reply) override;
  void OnNewDay() override;

 private:
  enum Action { INFO = 1, UPDATE_COUNT, UPDATE_DAILY_STAGE = 5, RESET_DAILY_STAGE, OPEN_DAILY_STAGE };
};

inline CMsgActivityStage g_MsgActivityStage;
