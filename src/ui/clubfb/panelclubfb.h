// The club's dungeon: its floors, the rewards for those that are done, who has dealt how much, and more
// challenges to buy.
#pragma once

#include "network/wait.h"
#include "ui/window.h"

class QORM2_ClubFbPanel : public Window {
 public:
  void OnOpen(Ref) override;
  void Draw() override;
  void SecondUpdate(double) override;

  void OnChapterChallenge(int floor);
  void OnClickChapterReward() { ShowBox(0); }
  void OnRewardConfirm();
  void OnClickClubMemberRank();
  void OnClickBuyChallenge();
  void OnBuyTeamChallenge();
  void ShowBox(int box);  ///< rewards 0, ranking 1, assault 2; -1 for none
  CALLS(QORM2_ClubFbPanel, OnChapterChallenge, OnClickChapterReward, OnRewardConfirm, OnClickClubMemberRank,
        OnClickBuyChallenge, OnBuyTeamChallenge, ShowBox)

 private:
  void ShowRanking();

  int reached = 0;  ///< the club's floor that the list has been scrolled to
  Wait asking;
};

inline QORM2_ClubFbPanel g_ClubFbPanel;
