// Points for a day's activity.
#pragma once

#include "network/message.h"

namespace MSGTYPE {
constexpr int LIVE = 133;
}

class CMsgLive : public Message {
 public:
  CMsgLive() : Message(MSGTYPE::LIVE) {}

  Request& CreateOpenDaily(int chest) { return Ask(OpenDaily, "index", chest); }
  Request& CreateOpenWeekly(int chest) { return Ask(OpenWeekly, "index", chest); }

  void Process(const Json& reply) override;
  void OnNewDay() override;

 private:
  enum Action { Info = 1, OpenDaily, OpenWeekly };
};

inline CMsgLive g_MsgLive;
