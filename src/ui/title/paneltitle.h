// All titles, and what those add that the player owns. A tap on one tells what it brings and how it is earned.
#pragma once

#include <string>

#include "logic/titles.h"
#include "ui/window.h"

/// How long a title lasts, or lasts still when he owns it.
std::string TitleTimeText(const TitleTemplate& row, const CTitle* owned);

class CPanelTitle : public Window {
 public:
  void OnOpen(Ref) override;
  void Draw() override;
  void SecondUpdate(double) override;

  void OnClickTitle();
  void OnCloseTitlePanel();  ///< he has read enough of it
  CALLS(CPanelTitle, OnClickTitle, OnCloseTitlePanel)

 private:
  void ShowDetail();

  int current = 0;  ///< the one that he reads of, 0 for none
};

inline CPanelTitle g_PanelTitle;
