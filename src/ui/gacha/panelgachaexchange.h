// Heroes that can be had without luck: each weekday three for medals, and three better ones for medals and
// diamonds, of which the player may take some a day.
#pragma once

#include "network/wait.h"
#include "ui/window.h"

/// A hero on offer.
struct HeroOffer {
  int card;
  std::int64_t medals, diamonds;
  bool operator==(const HeroOffer&) const = default;
};

/// The Ultimate card or a high level opens the exchange for diamonds.
bool CanExchangeForDiamonds();
/// What can be had on a weekday, 1 to 7, at its full price.
std::vector<HeroOffer> HeroOffersOf(int weekday, bool forDiamonds);

class CGachaExchangePanel : public Window {
 public:
  void Open(bool forDiamonds);

  void OnOpen(Ref) override;
  void Draw() override;
  void OnClose() override { forDiamonds = false; }

  void OnClickHero();
  void OnClickRecruit();
  void OnClickDetail();
  void OnClickPreview();
  void OnClikcVipExcueChange();
  CALLS(CGachaExchangePanel, OnClickHero, OnClickRecruit, OnClickDetail, OnClickPreview,
        OnClikcVipExcueChange)

 private:
  void ShowChosen();
  void Recruit(const HeroOffer& offer);

  bool forDiamonds = false;
  int shownHero = 0;
  Wait buying;
};

/// What the week brings.
class CGachaHeroViewPanel : public Window {
 public:
  void Open(bool forDiamonds);
  void Draw() override;
  void OnClose() override { forDiamonds = false; }
  void OnClickDetail();
  CALLS(CGachaHeroViewPanel, OnClickDetail)

 private:
  bool forDiamonds = false;
};

/// What today's heroes cost at each VIP level.
class CGachaVipViewPanel : public Window {
 public:
  void Draw() override;
  void OnClickDetail();
  CALLS(CGachaVipViewPanel, OnClickDetail)
};

inline CGachaExchangePanel g_GachaExchangePanel;
inline CGachaHeroViewPanel g_GachaHeroViewPanel;
inline CGachaVipViewPanel g_GachaVipViewPanel;
