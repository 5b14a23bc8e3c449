// A defeat, and where to get stronger. Closing it leads back to the idle fight.
#pragma once

#include <functional>

#include "ui/window.h"

class CBattleLostPanel : public Window {
 public:
  /// The club war tells its score.
  void Open(std::optional<int> score = {});
  void OnClose() override;

 private:
  std::optional<int> score;
  std::function<void()> hyperlink;  ///< where the player wants to go instead of back
};

inline CBattleLostPanel g_BattleLostPanel;
