// Soul fixing: what heroes give to the main character.
#pragma once

#include <array>

#include "network/msgwarrior.h"

class CMsgFixsoul : public Message {
 public:
  CMsgFixsoul() : Message(MSGTYPE::WARRIOR, {ACTION_WARRIOR_FIXSOUL, ACTION_WARRIOR_FIXSOUL_REFRESH}) {}

  Request& RequestWarriorFixsoul(const std::array<Id, 4>& heroes);  ///< by their slots, 0 for an empty one
  Request& HeroFixsouFresh();                                       ///< asks for other heroes

  void Process(const Json& reply) override;
  void OnNewDay() override;

 private:
  enum Action { ACTION_WARRIOR_FIXSOUL = 66, ACTION_WARRIOR_FIXSOUL_REFRESH = 69 };
};

inline CMsgFixsoul g_MsgFixsoul;
