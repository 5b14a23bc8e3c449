// Main and daily stages.
#pragma once

#include "host/calls.h"
#include "network/fightmessage.h"

class CMsgStage : public FightMessage {
 public:
  CMsgStage() : FightMessage(MSGTYPE::STAGE) {}

  void EnterIdleStage();          ///< after the login: the heroes begin to fight by themselves
  void QueryGuajiStage();         ///< fights for the next main stage
  void QueryStageFinish();        ///< what the victory there has brought
  void QueryDailyStageFinish();   ///< and in a daily stage
  /// How a recommended line-up fights, on the current stage.
  void QueryCombatSimulation(int entry);
  void QueryRecruitItem();        ///< takes the piece of equipment that waits
  /// Sweeps the current stage so many times.
  void CreateRaid(int count);

  void Process(const Json& reply) override;
  CALLS(CMsgStage, QueryGuajiStage)

 private:
  void ShowResult(Json result, int stage);

  enum Action {
    INFO = 1, ACTIVATE_NEW, DETAIL, ENTER, RAID = 10, BOSSSTAGE_INFO = 24,
    PRIZE_COOLDOWN = 50, PRIZE_TRIGGER, PRIZE_TAKE,
    SCRIPT_STAGE_DATA = 60, STAGE_FINISH, DAILY_STAGE, DAILY_STAGE_FINISH, STAGE_EXIT, COMBAT_SIMULATION,
    PROPERTY = 1000
  };
};

inline CMsgStage g_MsgStage;
CALLABLE(g_MsgStage);
