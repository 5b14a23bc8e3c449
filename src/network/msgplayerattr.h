// What the server tells of the player: balances, level, VIP, recovering points, and what he has used up
// today.
#pragma once

#include "network/message.h"

namespace MSGTYPE {
constexpr int ATTR = 105;
}

class CMsgPlayerAttr : public Message {
 public:
  CMsgPlayerAttr() : Message(MSGTYPE::ATTR) {}

  Request& ChargeLordHeart();  ///< buys heart points
  Request& SendBuyVipGiftMsg(int vipLevel);
  Request& ChangeHeroName(const std::string& name);
  Request& SendHeadMsg(Id icon);  ///< of one of his heroes

  /// A tutorial is finished. With `stop` the next one does not follow.
  Request& SendGuideMsg(int guide, bool stop = false);

  void Process(const Json& reply) override;
  void OnNewDay() override;

 private:
  void ProcessInfo(const Json& reply);
  void ProcessSkillPoint(const Json& reply);
  void ProcessDaily(const Json& counters);
  void ProcessLordHeart(const Json& reply);
  void ProcessName(const Json& reply);
  void ProcessChargeReturn(const Json& payments);

  enum Action {
    ACTION_CMD_INFO = 1,
    ACTION_CMD_SKILL_POINT = 2,
    ACTION_CMD_DAILY = 5,
    ACTION_VIP_GIFT = 18,
    GUIDE_INFO,
    ACTION_CHANGENAME,
    CHANG_HEAD,
    FightSys,
    CHARGE_INFO = 24,
    CHARGE_RETURN = 29,
    CHARGE_LORD_HEART
  };
};

inline CMsgPlayerAttr g_MsgPlayerAttr;
