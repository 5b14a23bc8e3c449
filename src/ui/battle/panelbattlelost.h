// A defeat, and where to get stronger. Closing it leads back to the idle fight.
#pragma once

#include <string>

#include "ui/window.h"

class CBattleLostPanel : public Window {
 public:
  /// Some fights have a line to tell.
  void Open(std::string line = "");

  void Draw() override;
  void OnClose() override;

  /// The player wants to go there instead of back. The name is that of a Destination.
  void OnHyperLink(std::string name);
  CALLS(CBattleLostPanel, OnHyperLink)

 private:
  std::string line, way;
};

inline CBattleLostPanel g_BattleLostPanel;
