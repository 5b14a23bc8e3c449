// The wheel that turns for diamonds and gives more of them, an event.
#pragma once

#include <string>
#include <vector>

#include "lib/json.h"
#include "logic/session.h"

struct DiamondWheelTemplate;

struct WheelWin {
  std::string name;
  Items prize;
};

class CDiamondWheel {
 public:
  int type = 0;                ///< variant
  int turns = 0;               ///< made so far
  std::vector<WheelWin> wins;  ///< of all players, the newest first

  int TurnsLeft() const;
  /// What the next turn costs and may win; without one, the last. nullptr while there is no such wheel.
  const DiamondWheelTemplate* NextTurn() const;
  void AddWin(WheelWin win);
};

extern CDiamondWheel g_DiamondWheel;
