// Motorcycle runs. The client plays them alone; the server hears how they went and counts them.
#pragma once

#include <map>

#include "network/message.h"

/// How a run went.
struct MotorRun {
  int hp = 0;  ///< what he began with, less all damage, and all that he has picked up: it has no bounds
  std::int64_t score = 0;
  double runAmount = 0;           ///< how far he came
  std::map<int, int> hits, born;  ///< things that he touched, and all that there were, by their kind
};

namespace MSGTYPE {
constexpr int MOTOR = 160;
}

class CMsgMotor : public Message {
 public:
  CMsgMotor() : Message(MSGTYPE::MOTOR) {}

  /// The answer tells the day's best score.
  Request& QueryMotorStageEnd(const MotorRun& run);
  Request& QueryMotorGetReward(int score);  ///< the prize for so many points
  Request& QueryMotorRankReward();          ///< the week's ranking
  Request& QueryBuyMotorDaily();            ///< one more run

  void Process(const Json& reply) override;
  void OnNewDay() override;

 private:
  enum Action { INFO = 1, RUN, PRIZE = 4, RANKING = 6, RUN_REFUSED, NEW_WEEK, BUY };
};

inline CMsgMotor g_MsgMotor;
