// The world boss, whom all players of a server fight together.
#pragma once

#include "network/message.h"

namespace MSGTYPE {
constexpr int WORLDBOSS = 17;
}

class CMsgWorldBoss : public Message {
 public:
  CMsgWorldBoss() : Message(MSGTYPE::WORLDBOSS) {}

  Request& RequestWorldBossInfo();
  Request& RequestFight();
  Request& RequestFightOver();  ///< a fight has ended, however
  Request& RequestClearCD();
  Request& RequestAutoStar(bool on);  ///< the server fights for him, or no longer
  Request& SendInspireMsg();
  Request& SendReqRankList();

  void Process(const Json& reply) override;
  void OnNewDay() override;

 private:
  enum Action {
    SUMMARY = 5,
    FIGHT_RESULT = 20,
    WIN,
    INSPIRE,
    ESCAPE = 24,
    RANK_LIST,
    BOSS_INFO = 31,
    BOSS_BATTLE,
    BATTLEOVER,
    LEFT_BLOOD,
    CLEAR_CD,
    AUTPSTART,
    BOSS_START = 40,
    BOSS_END
  };
};

inline CMsgWorldBoss g_MsgWorldBoss;
