// Summons a hero with his soul and gold, as many times as the player wants.
#pragma once

#include "ui/amountwindow.h"
#include "ui/cost.h"

class CHeroSummonPanel : public AmountWindow {
 public:
  void OpenByEntry(int card);

  void OnOpen(Ref) override { count = 1; }
  void Draw() override;

  void OnClickReduce();
  void OnClickConfirm();
  CALLS(CHeroSummonPanel, OpenByEntry, OnClickReduce, OnClickAdd, OnClickMax, OnClickConfirm)

 private:
  void ShowCount() override;
  Cost SoulCost() const;
  Cost GoldCost() const;

  int wrrEntry = 0;
  Item soul{};                  // what one hero takes of it,
  std::int64_t singleCost = 0;  // and in gold
};

inline CHeroSummonPanel g_HeroSummonPanel;
