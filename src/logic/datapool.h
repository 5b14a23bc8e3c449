// What the client remembers of a session besides the player himself.
#pragma once

#include <string>

#include "logic/session.h"

class CDataPool {
 public:
  std::string holidayName;
  bool rankSwitch = false, exchangeSwitch = false;  ///< server switches that hide controls

  int currentStage = 0;  ///< the stage that was entered last

  /// 1 the ranking switch, 2 the exchange switch; any other is off.
  bool CheckSystemSwitch(int kind) const { return kind == 1 ? rankSwitch : kind == 2 && exchangeSwitch; }
};

inline CDataPool g_DataPool;
CLEARED_AT_LOGIN(g_DataPool);
