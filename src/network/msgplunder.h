// Mines that players take from each other.
#pragma once

#include "logic/warrior.h"
#include "network/message.h"

namespace MSGTYPE {
constexpr int PLUNDER = 145;
}

class CMsgPlunder : public Message {
 public:
  CMsgPlunder() : Message(MSGTYPE::PLUNDER) {}

  void QuestAll();                ///< who holds which mine, for gold and for diamonds
  Request& QuestDetail(Id mine);  ///< one of them, with those who defend it
  /// Takes a mine. Where nobody defends it the answer only tells whether that has succeeded, else the fight.
  Request& QuestBattle(Id mine, const TeamLayout& team);
  Request& QuestBattleFinish(Id mine);                    ///< the fight for it was won
  Request& QuestLayout(Id mine, const TeamLayout& team);  ///< who defends the player's own
  Request& QuestGetPrize(Id mine);
  Request& QuestGiveUp(Id mine);
  Request& QuestBuyTime();  ///< one more fight today

  void Process(const Json& reply) override;
  void OnSecond(double now) override;

 private:
  enum Action {
    INFO = 1,
    LAYOUT,
    BATTLE,
    BATTLE_FINISH,
    GET_PRIZE,
    GIVEUP,
    DETAIL_INFO = 8,
    DETAIL_INFO_PUBLIC = 10,
    MINE,
    BATTLE_PERSON,
    GET_PRIZE_PERSON,
    GIVEUP_PERSON,
    BUY_TIME = 16,
    TIME_OVER = 20,
    ERROR = 25,
    BATTLE_RET,
    OTHER_FIGHTING,
    CPP = 30
  };
  /// One that the server refuses when somebody else was quicker.
  static Request& Contested(Request& request);
};

inline CMsgPlunder g_MsgPlunder;
