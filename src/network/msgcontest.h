// Who leads in levels, fight power and top-ups, and the contests, which reward points.
#pragma once

#include "network/msgwelfareactivity.h"

// Asks for the rankings and contests and receives them, under the message type of the welfare
// activities. Process fills in what arrives; the requests only name the actions that count as
// their answer.
class CMsgContest : public Message {
 public:
  CMsgContest()
      : Message(MSGTYPE::WELF, {LEVEL_PARADE, LEVEL_PARADE_INFO, FIGHT_PARADE, FIGHT_PARADE_INFO, CHARGE_RANK,
                                CHARGE_RANK_INFO, ACTIVESOPEN, ACTIVESOPENINFO, ACTIVESOPENRANK,
                                ACTIVESOPENASK, ACTIVITYQUESTGET}) {}

  Request& QuestLevelParadeInfo() { return Ask(LEVEL_PARADE_INFO); }
  Request& QuestFightParadeInfo() { return Ask(FIGHT_PARADE_INFO); }
  Request& QuestChargeParadeInfo() { return Ask(CHARGE_RANK_INFO); }

  Request& QueryActivity(int contest) {
    // The question goes out as 106, but the ranking comes back as ACTIVESOPENRANK, 105.
    return Ask(ACTIVESOPENASK, "activetype", contest).AnsweredBy(ACTIVESOPENRANK);
  }
  /// A step's reward.
  Request& QueryActivityGetAward(std::int64_t score, int contest) {
    // Fresh contest data, ACTIVESOPENINFO, may also end the wait for the reward.
    return Ask(ACTIVITYQUESTGET, "activetype", contest, "score", score).AlsoAnsweredBy(ACTIVESOPENINFO);
  }

  void Process(const Json& reply) override;

 private:
  // Explicit values restart the count: LEVEL_PARADE_INFO is 39, ACTIVITYQUESTGET 107.
  enum Action {
    LEVEL_PARADE = 38,
    LEVEL_PARADE_INFO,
    FIGHT_PARADE,
    FIGHT_PARADE_INFO,
    CHARGE_RANK = 63,
    CHARGE_RANK_INFO,
    ACTIVESOPEN = 103,
    ACTIVESOPENINFO,
    ACTIVESOPENRANK,
    ACTIVESOPENASK,
    ACTIVITYQUESTGET
  };
};

inline CMsgContest g_MsgContest;
