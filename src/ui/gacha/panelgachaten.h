// Heroes and items that have just been won, each on a card.
#pragma once

#include <functional>

#include "lib/json.h"
#include "ui/window.h"

class CGachaTenPanel : public Window {
 public:
  /// `whenSeen` runs when the player has confirmed what he sees.
  void Show(Items prizes, std::function<void()> whenSeen = {});

  void OnOpen(Ref wnd) override;
  void OnClickClose() override;

 private:
  Items prizes;
  std::function<void()> callback;
};

inline CGachaTenPanel g_GachaTenPanel;
