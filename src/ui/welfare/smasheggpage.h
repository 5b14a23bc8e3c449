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
  bool IsUnderHammer(int egg) const;         ///< struck, and not open yet
  void TurnUp(int egg, const Item* prize);   ///< once: the answer and the prize may come in any order

  Wait smashing;
  int struck = 0;                 ///< the last egg, until the player has read what it held
  bool isOwed = false;            ///< what a blow has won is still to come
  std::deque<EggNotice> notices;  ///< that have not run over the strip
};

inline CSmashEggPage g_SmashEggPage;
