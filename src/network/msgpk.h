// The ladder.
#pragma once

#include "logic/warrior.h"
#include "network/message.h"

namespace MSGTYPE {
constexpr int PK = 140;
}

class CMsgPk : public Message {
 public:
  CMsgPk() : Message(MSGTYPE::PK) {}

  Request& QueryRwardDaily();                        ///< claims today's reward for the tier
  Request& QueryChangeTeam(const TeamLayout& team);  ///< who fights for him there
  Request& QueryMatcing();                           ///< looks for an opponent
  Request& QueryBeginFight(Id opponent);
  Request& QueryBuyMatch();
  Request& QueryResult(bool won);  ///< what a fight has changed

  void Process(const Json& reply) override;
  void OnNewDay() override;

 private:
  enum Action {
    ACTION_GETARAEDDAILY = 10,
    ACTION_TEWAM = 15,
    ACTION_MATCHING,
    ACTION_INFO,
    ACTION_RANKFIGHT,
    ACTION_MATCHINGCOUNT,
    ACTION_RESULT,
    ACTION_SEASONWEEKRESET = 100
  };
};

inline CMsgPk g_MsgPk;
