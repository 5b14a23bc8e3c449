// What all achievements together have earned.
#pragma once

#include "network/message.h"

namespace MSGTYPE {
constexpr int ACHIEVEMENT = 153;
}

class CMsgAchievement : public Message {
 public:
  CMsgAchievement() : Message(MSGTYPE::ACHIEVEMENT) {}

  // Process handles Info alone, so the answer to this request adds no chest to the claimed ones;
  // an Info that lists it does.
  Request& GetBoxRewards(int chest) { return Ask(OpenChest, "pos", chest); }

  void Process(const Json& reply) override;

 private:
  enum Action { OpenChest = 1, Info = 10 };
};

inline CMsgAchievement g_MsgAchievement;
