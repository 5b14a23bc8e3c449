// The tree that all players of a server decorate.
#pragma once

#include "network/message.h"

namespace MSGTYPE {
constexpr int CHRISTMAS = 165;
}

class CMsgChristmas : public Message {
 public:
  CMsgChristmas() : Message(MSGTYPE::CHRISTMAS) {}
  void Process(const Json& reply) override;

  // PLAY has no case in Process: what it changes reaches the tree by other actions, such as
  // PROGRESS and SCORE.
  Request& RequestTreePlay() { return Ask(PLAY); }  ///< decorates it once
  Request& RequestProcessPrize(int pos) { return Ask(PROGRESS_PRIZE, "pos", pos); }
  Request& RequestScorePrize(int pos) { return Ask(SCORE_PRIZE, "pos", pos); }
  Request& RequestRankInfo() { return Ask(RANK); }

 private:
  // The numbers count on from STATE, so an action put in between would shift all that follow.
  enum Action { STATE = 1, USER_INFO, PLAY, PROGRESS_PRIZE, SCORE_PRIZE, RANK, PROGRESS, SCORE };
};

inline CMsgChristmas g_MsgChristmas;
