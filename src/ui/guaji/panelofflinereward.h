// What the heroes have earned at one stroke: while the player was away, or for diamonds.
#pragma once

#include <array>

#include "ui/window.h"

class COffLineReward : public Window {
 public:
  /// Shows the "ShowPrize" and "SellGold" of a reply, for so many seconds.
  void OpenPanel(const Json& reply, std::optional<double> seconds);

  void Draw() override;
  void OnClickSet();
  CALLS(COffLineReward, OnClickClose, OnClickSet)

 private:
  struct {
    double time = 0;
    std::int64_t exp = 0, gold = 0, gas = 0, sellgold = 0;
    std::array<std::int64_t, 4> equip{};  ///< pieces of each quality
  } reward;
};

inline COffLineReward g_OffLineReward;
