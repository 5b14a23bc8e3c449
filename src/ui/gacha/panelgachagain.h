// What a single draw has brought: a good hero is shown off, all else lies on a card.
#pragma once

#include "ui/cost.h"
#include "ui/gacha/prize.h"
#include "ui/window.h"

class CGachaGainHeroPanel : public Window {
 public:
  /// `whenSeen` runs when it closes.
  void ShowHero(Prize prize, std::function<void()> whenSeen = {});

  void OnOpen(Ref) override;
  void OnClose() override;
  void OnClickClose() override;

 private:
  Prize prize;
  std::function<void()> callback;
};

class CGachaGainItemPanel : public Window {
 public:
  void ShowItem(Prize prize, bool isForDiamonds, Items extra);

  void OnOpen(Ref) override;
  void Draw() override;
  void OnClickClose() override;
  void OnAgain();
  CALLS(CGachaGainItemPanel, OnAgain)

 private:
  Cost AgainCost() const;

  Prize prize;
  bool isForDiamonds = false;
  Items extra;
};

inline CGachaGainHeroPanel g_GachaGainHeroPanel;
inline CGachaGainItemPanel g_GachaGainItemPanel;

/// Model, name, quality and class of a card: the first four controls of the windows about draws.
void ShowHeroOf(Ref window, Id card);
