// The page with the golden eggs, which hammers break.
#pragma once

#include <deque>

#include "logic/smashegg.h"
#include "network/wait.h"
#include "ui/page.h"

class CSmashEggPage : public Page {
 public:
  /// What a blow has won shows once the egg lies open. False for what no blow has won.
  bool KeepRewards(const Items& rewards);
  /// Others have won something.
  void AddShowNotices(const std::vector<EggNotice>& news);

  void OnOpen(Ref) override;
  void Draw() override;
  void Update(double) override;

  void OnSmash(int egg);
  void OnOpenPrizePanel();
  void OnClosePrizePanel();
  CALLS(CSmashEggPage, OnSmash, OnOpenPrizePanel, OnClosePrizePanel)

 private:
  Ref Egg(int egg) const { return m_wnd["Egg" + std::to_string(egg)]; }
  void ShowEggs();
  void ShowEgg(int egg, const Item* prize);  ///< without a prize it is whole
  void TurnUp();

  Wait smashing;
  int struck = 0;                 ///< the egg under the hammer
  bool isOwed = false;            ///< what a blow has won is still to come
  bool isReading = false;         ///< the player looks at what he has won
  std::deque<EggNotice> notices;  ///< that have not run over the strip
};

inline CSmashEggPage g_SmashEggPage;
