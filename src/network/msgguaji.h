// The idle fight: how it stands, and what it earns.
#pragma once

#include <set>

#include "network/message.h"

class CMsgGuaJi : public Message {
 public:
  CMsgGuaJi() : Message(MSGTYPE::GUAJI) {}

  void QueryGuaJiPrize(int isLogin);  ///< what the heroes have earned; 1: while the player was away
  void QueryGuaJiSpeedUp();           ///< buys the income of some hours
  void QueryGuaJiSellSet(const std::set<int>& qualities);
  void QueryGuaJiSpeed();  ///< begins the speed mode
  void QuerySpeedOver();
  void QueryGuaJiPrizeSpeed();  ///< what the main character has earned in it
  void GetGuijiSpeedNewReward();
  void GetGuajiStageReward(int type);

  void Process(const Json& reply) override;
  void OnNewDay() override;

 private:
  enum Action {
    PRIZE = 2, SPEED_UP, INFO_BASE, SELL_SET, GUAJISPEEDINFO, GUAJISPEED, GUAJISPEEDOVER, GUAJISPEED_AWARD,
    GUAJISPEED_AWARDNWE, GUAJISPEED_AWARDNWEOVER, GUAJISTAGE_AWARD
  };
  void ProcessInfo(const Json& reply);
};

inline CMsgGuaJi g_MsgGuaJi;
