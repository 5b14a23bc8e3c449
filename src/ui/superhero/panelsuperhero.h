// An event in which gifts win the favour of three heroes. As it grows their boxes open, and each holds the hero
// himself.
#pragma once

#include "network/wait.h"
#include "ui/window.h"

class CSuperHeroPanel : public Window {
 public:
  void Draw() override;
  void OnClickWarriorItem(int sign);
  CALLS(CSuperHeroPanel, OnClickWarriorItem)
};

/// One of them.
class CSuperHeroInfoPanel : public Window {
 public:
  void Open(int sign);

  void OnOpen(Ref) override;
  void Draw() override;
  void OnClickBox(int pos);
  void OnClickCloseBox();
  void OnClickWarrior();
  void OnSendClick();
  CALLS(CSuperHeroInfoPanel, OnClickBox, OnClickCloseBox, OnClickWarrior, OnSendClick)

 private:
  int variant = 0, sign = 0;
  int shownHero = 0;
};

inline CSuperHeroPanel g_SuperHeroPanel;
inline CSuperHeroInfoPanel g_SuperHeroInfoPanel;
