// Heroes and items that have just been won, each on a card. The cards pop up one after the other, and a good hero
// is shown off before the next one comes.
#pragma once

#include "ui/gacha/prize.h"
#include "ui/window.h"

class CGachaTenPanel : public Window {
 public:
  /// What several draws have brought.
  void ShowDraw(Prizes prizes, bool isForDiamonds, Items extra);
  /// What was won elsewhere: there is no other draw.
  void Show(const Items& prizes);

  void OnOpen(Ref wnd) override;
  void Draw() override;
  void OnClickClose() override;
  void OnAgain();
  CALLS(CGachaTenPanel, OnAgain)

 private:
  enum Kind { ForDiamonds, ForTickets, Elsewhere };

  void Open(Prizes prizes, Kind kind, Items extra);
  void ShowButton(const char* name, bool shows);
  void Continue();

  Prizes prizes;
  Kind kind = Elsewhere;
  Items extra;
  std::size_t shown = 0;
};

inline CGachaTenPanel g_GachaTenPanel;
