// What comes back for heroes or a mech that the player gives up, before he does it. He confirms for those
// whom the preview is about, whoever may be chosen by then.
#pragma once

#include <functional>

#include "lib/json.h"
#include "ui/window.h"

class CHeroReliveReturnPanel : public Window {
 public:
  enum Kind { Normal, Perfect, Decomposed };
  struct Preview {
    Kind kind = Normal;
    Items items;
    int diamonds = 0;         ///< what a perfect rebirth costs
    bool isPrecious = false;  ///< the player may regret it
    std::function<void()> confirm;
  };
  void Open(Preview preview);

  void OnOpen(Ref) override;
  void OnClickConfirm();
  CALLS(CHeroReliveReturnPanel, OnClickConfirm)

 private:
  Preview shown;
};

inline CHeroReliveReturnPanel g_HeroReliveReturnPanel;
