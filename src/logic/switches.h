// What the server has switched on for everybody.
#pragma once

#include <string>

class CSwitches {
 public:
  std::string holidayName;

  bool rankSwitch = false, exchangeSwitch = false;
  /// 1 the ranking switch, 2 the exchange switch; any other is off. Switches that are on hide controls.
  bool CheckSystemSwitch(int kind) const { return kind == 1 ? rankSwitch : kind == 2 && exchangeSwitch; }
};

extern CSwitches g_Switches;
