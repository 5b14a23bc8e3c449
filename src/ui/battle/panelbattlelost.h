// A defeat, and where to get stronger. Closing it leads back to the idle fight.
#pragma once

#include <functional>
#include <optional>

#include "ui/window.h"

class CBattleLostPanel : public Window {
 public:
  /// The club war tells its score.
  void Open(std::optional<int> score = {});

  void OnOpen(Ref wnd) override;
  void OnRefresh() override { OnOpen(m_wnd); }
  void OnClose() override;

  /// The player wants to go there instead of back: 1 equipment, 2 heroes, 3 new heroes.
  void OnHyperLink(std::optional<int> number);
  CALLS(CBattleLostPanel, OnHyperLink)

 private:
  std::optional<int> score;
  std::function<void()> hyperlink;
};

inline CBattleLostPanel g_BattleLostPanel;
