// Draws of heroes.
#pragma once

#include "network/message.h"

namespace MSGTYPE {
constexpr int EGG = 127;
}

class CMsgEgg : public Message {
 public:
  CMsgEgg() : Message(MSGTYPE::EGG) {}
  void OnNewDay() override;
  void Process(const Json& reply) override;

  /// One draw or ten.
  Request& SentDiamondExtractMsg(bool ten) { return Ask(DIAMOND, "times", ten ? 10 : 1); }
  /// For so many tickets.
  Request& SentHotPointMsg(int money, int count) { return Ask(HOT_POINT, "money", money, "count", count); }

 private:
  enum Action { TIME = 1, DIAMOND = 3, HOT_POINT };
};

inline CMsgEgg g_MsgEgg;
