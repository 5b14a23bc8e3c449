// The kinds of training. The better ones are for owners of the week's or the month's card.
#pragma once

#include "ui/window.h"

class CTrialChoosePanel : public Window {
 public:
  void OpenType(int kind);  ///< the one that is chosen

  void Draw() override;

  void OnToggelIndex(int kind);
  void OnClickComfire();
  CALLS(CTrialChoosePanel, OpenType, OnToggelIndex, OnClickComfire)

 private:
  int chosen = 1;
};

inline CTrialChoosePanel g_TrialChoosePanel;

/// What the player lacks for a kind of training, as the key of a text; "" when it is open to him.
std::string_view MissingForTraining(int kind);
