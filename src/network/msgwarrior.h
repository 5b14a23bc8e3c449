// What the server tells of the player's heroes and their mechs.
#pragma once

#include "network/fightmessage.h"

class CMsgWarrior : public FightMessage {
 public:
  CMsgWarrior() : FightMessage(MSGTYPE::WARRIOR) {}
  void RequestTrialFightSuccess();  ///< the player has seen the fight
  void Process(const Json& reply) override;
  void OnNewDay() override;

 private:
  enum Action {
    ACTION_WARRIOR_INFO = 1, ACTION_WARRIOR_DETAIL = 2, ACTION_WARRIOR_ADD_CARD = 4,
    ACTION_WARRIOR_MANUAL_INFO = 55, ACTION_WARRIOR_MANUAL_ACT = 56, ACTION_WARRIOR_RECYCLE = 57,
    ACTION_WARRIOR_LOCK = 58, ACTION_WARRIOR_EXCHANGE = 65, ACTION_WARRIOR_FIXSOUL = 66, ACTION_WARRIOR_RELIVE = 67,
    ACTION_WARRIOR_FIXSOUL_REFRESH = 69, ACTION_WARRIOR_NEWRECYCLE = 71, ACTION_WARRIOR_TREASURE_INFO = 73,
    ACTION_WARRIOR_TREASURE_INFOCHANGE = 74,
    ACTION_WARRIOR_TRIAL_FIGHT_FINISH = 86,
  };
};

inline CMsgWarrior g_MsgWarrior;
