#pragma once

#include "data/template.h"

/// What members can invest in, once a day.
struct club_invest {
  int type;
  std::string name;
  Id item;  ///< to be paid with
  int num;
  int appoint;  ///< towards the club's boxes of the day
  int clubmoney, mycontribute;
  int vip;
};
