// The idle fight: how it stands, and what it earns.
#pragma once

#include <set>

#include "network/message.h"

namespace MSGTYPE {
constexpr int GUAJI = 301;
}

class CMsgGuaJi : public Message {
 public:
  CMsgGuaJi() : Message(MSGTYPE::GUAJI) {}

  Request& QueryGuaJiPrize(int isLogin);  ///< what the heroes have earned; 1: while the player was away
  Request& QueryGuaJiSpeedUp();           ///< buys the income of some hours
  Request& QueryGuaJiSellSet(const std::set<int>& qualities);
  Request& QueryGuaJiSpeed();  ///< begins the speed mode
  Request& QuerySpeedOver();
  Request& QueryGuaJiPrizeSpeed();  ///< what the main character has earned in it
  Request& GetGuijiSpeedNewReward();
  Request& GetGuajiStageReward(int type);

  void Process(const Json& reply) override;
  void OnNewDay() override;
  void OnSecond(double now) override;

 private:
  enum Action {
    PRIZE = 2,
    SPEED_UP,
    INFO_BASE,
    SELL_SET,
    GUAJISPEEDINFO,
    GUAJISPEED,
    GUAJISPEEDOVER,
    GUAJISPEED_AWARD,
    GUAJISPEED_AWARDNWE,
    GUAJISPEED_AWARDNWEOVER,
    GUAJISTAGE_AWARD
  };
  void ProcessInfo(const Json& reply);
};

inline CMsgGuaJi g_MsgGuaJi;
