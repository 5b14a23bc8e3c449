// What comes back for heroes or a mech that the player gives up, before he does it. He confirms for those
// whom the preview is about, whoever may be chosen by then.
#pragma once

#include "network/wait.h"
#include "ui/window.h"

class CHeroReliveReturnPanel : public Window {
 public:
  enum Kind { Normal, Perfect, Descomend, NormalMech, PerfectMech };

  /// Asks the server about the rebirth of a hero. The window opens with the answer, if he is still chosen.
  void ToOpen(Kind kind, Id hero);
  void ToOpenWithData(const Items& items);
  /// Opens for heroes to be taken apart, or a mech. `isPrecious`: the player may regret it.
  void OpenDescomend(Kind kind, std::vector<Id> who, Items items, bool isPrecious = false);
  void Forget();  ///< nothing is awaited any more: the player begins anew, or it is done

  void OnOpen(Ref) override;
  void OnClose() override { asked = {}; }
  void OnClickConfirm();
  CALLS(CHeroReliveReturnPanel, OnClickConfirm)

 private:
  struct Preview {
    Kind kind = Normal;
    std::vector<Id> who;  ///< heroes, or a mech
    Items items;
    bool isPrecious = false;
  };
  void Open(Preview preview);

  Preview asked;  ///< of the server
  Preview shown;
  Wait asking;    ///< for a preview, then for what was confirmed
};

inline CHeroReliveReturnPanel g_HeroReliveReturnPanel;
