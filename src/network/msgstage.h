// Main and daily stages.
#pragma once

#include "host/calls.h"
#include "network/message.h"

namespace MSGTYPE {
constexpr int STAGE = 3;
}

class CMsgStage : public Message {
 public:
  CMsgStage() : Message(MSGTYPE::STAGE) {}

  Request& EnterIdleStage();            ///< after the login: the heroes begin to fight by themselves
  Request& QueryGuajiStage();           ///< fights for the next main stage
  Request& QueryStageFinish();          ///< what the victory there has brought
  Request& QueryDailyStage(int stage);  ///< fights in a daily stage
  Request& QueryDailyStageFinish();     ///< and what the victory there has brought
  /// How a recommended line-up fights, on the current stage.
  Request& QueryCombatSimulation(int entry);
  Request& QueryRecruitItem();  ///< takes the piece of equipment that waits
  /// Sweeps the current stage so many times.
  Request& CreateRaid(int count);

  void Process(const Json& reply) override;
  CALLS(CMsgStage, QueryGuajiStage)

 private:
  enum Action {
    INFO = 1,
    ACTIVATE_NEW,
    DETAIL,
    ENTER,
    RAID = 10,
    BOSSSTAGE_INFO = 24,
    RECRUITHERO = 26,
    PRIZE_COOLDOWN = 50,
    PRIZE_TRIGGER,
    PRIZE_TAKE,
    SCRIPT_STAGE_DATA = 60,
    STAGE_FINISH,
    DAILY_STAGE,
    DAILY_STAGE_FINISH,
    STAGE_EXIT,
    COMBAT_SIMULATION,
    PROPERTY = 1000
  };
};

inline CMsgStage g_MsgStage;
CALLABLE(g_MsgStage);
