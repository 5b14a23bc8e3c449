// A defeat, and where to get stronger. Closing it leads back to the idle fight.
#pragma once

#include <optional>
#include <string>

#include "ui/window.h"

class CBattleLostPanel : public Window {
 public:
  /// The club war tells its score.
  void Open(std::optional<int> score = {});

  void OnOpen(Ref wnd) override;
  void OnRefresh() override { OnOpen(m_wnd); }
  void OnClose() override;

  /// The player wants to go there instead of back. The name is that of a Destination.
  void OnHyperLink(std::string name);
  CALLS(CBattleLostPanel, OnHyperLink)

 private:
  std::optional<int> score;
  std::string way;
};

inline CBattleLostPanel g_BattleLostPanel;
