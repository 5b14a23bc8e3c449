// The heroes who can be put into a slot of soul fixing.
#pragma once

#include "ui/window.h"

class CFixsoulCardPanel : public Window {
 public:
  /// Heroes of the card that the slot asks for come first.
  void OnOpenById(int slot, int card);

  void OnOpen(Ref) override;
  void Draw() override;

  void OnClickWarrior();
  CALLS(CFixsoulCardPanel, OnOpenById, OnClickWarrior)

 private:
  int index = 0;      ///< the slot, from 1
  int warriorId = 0;  ///< the card that it asks for
};

inline CFixsoulCardPanel g_FixsoulCardPanel;
