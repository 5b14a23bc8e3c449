// A stronghold of the club war: who defends it, who attacks it, and how the player fights there.
#pragma once

#include "lib/clock.h"
#include "network/wait.h"
#include "ui/window.h"

struct ClubWarFighter;

class CPanelClubWarInfo : public Window {
 public:
  void OpenPanel(int stronghold);
  /// Asks who is there, and opens with the answer if the window from which the player has come still shows.
  void Look(Ref from, int stronghold);

  void OnOpen(Ref) override;
  void Draw() override;
  void SecondUpdate(double) override;

  void ShowFightReport(const std::string& name, std::int64_t score);

  void OnClickEnter();
  void OnClickReplay();
  void OnClickFight();
  CALLS(CPanelClubWarInfo, OpenPanel, OnClickEnter, OnClickReplay, OnClickFight)

 private:
  void AskForRank();
  void ShowMe();
  void ShowProtection();
  void ShowFighters();
  void ShowFighter(Ref row, const ClubWarFighter& fighter) const;

  int curId = 0;
  Timer nextRank;  ///< his rank is asked for every few seconds
  Wait asking;
};

inline CPanelClubWarInfo g_PanelClubWarInfo;
