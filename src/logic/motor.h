// Motorcycle runs: how many are left, how well the player has ridden, and where that puts him.
#pragma once

#include <set>
#include <string>
#include <vector>

#include "logic/session.h"

/// Somebody in the week's ranking.
struct MotorRider {
  std::string name;
  std::int64_t bestscoreweek = 0;
};

class CMotor {
 public:
  int figthdailytime = 0;     ///< runs left today
  int buymotorfighttime = 0;  ///< runs bought today

  std::int64_t mybestscore = 0;    ///< today's
  std::int64_t weekbestscore = 0;  ///< this week's
  std::int64_t timescore = 0;      ///< of the last run, as the server counts it
  std::set<int> prize;             ///< positions of the day's prizes that he has taken

  int myrank = 0;                    ///< his place of the week, 0 for none
  std::vector<MotorRider> rankInfo;  ///< the first comes first
};

extern CMotor g_Motor;
