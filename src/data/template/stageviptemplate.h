#pragma once

#include "data/template.h"

/// The larger rewards that a daily stage offers from certain VIP levels on.
struct StageVipTemplate {
  int entry;
  int stageid;
  int vip2;
  double multiple2;
  int diamond2;
  int vip3;
  double multiple3;
  int diamond3;
};
