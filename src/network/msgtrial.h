// Trials: places where heroes train once their guard has been beaten.
#pragma once

#include "network/msgwarrior.h"

class CMsgTrial : public Message {
 public:
  CMsgTrial()
      : Message(MSGTYPE::WARRIOR, {ACTION_WARRIOR_TRIAL_FIGHT, ACTION_WARRIOR_TRIALINFO,
                                   ACTION_WARRIOR_TRIAL_CHALLENGE, ACTION_WARRIOR_TRIAL_GETPRIZE,
                                   ACTION_WARRIOR_TRIAL_FIGHT_FINISH, ACTION_WARRIOR_TRIAL_OPEN}) {}

  Request& RequestTrialFight(int stage);                                    ///< against the guard
  Request& RequestTrialFightSuccess();                                      ///< the player has seen the fight
  Request& RequestTrialOpen(int stage);                                     ///< what has happened there
  Request& RequestTrialChallenge(int type, int stage, int hours, Id hero);  ///< he trains
  Request& RequestTrialGetReward(int stage);

  void Process(const Json& reply) override;

 private:
  enum Action {
    ACTION_WARRIOR_TRIAL_FIGHT = 81,
    ACTION_WARRIOR_TRIALINFO,
    ACTION_WARRIOR_TRIAL_CHALLENGE,
    ACTION_WARRIOR_TRIAL_GETPRIZE,
    ACTION_WARRIOR_TRIAL_FIGHT_FINISH = 86,
    ACTION_WARRIOR_TRIAL_OPEN,
  };
};

inline CMsgTrial g_MsgTrial;
