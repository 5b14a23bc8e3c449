// The pairs of a round of the tournament, the match of a pair, and the bets on who wins it.
#pragma once

#include "logic/crossserverpk.h"
#include "network/wait.h"
#include "ui/window.h"

/// "十六强赛"; the race for points is 999.
std::string ServerPkRoundName(int round);

class CPanelCrossServerPkRace : public Window {
 public:
  /// Asks for its pairs; the window opens with them.
  void Enter(int round);

  void Draw() override;
  void OnClickGuess();
  void OnClickView();
  CALLS(CPanelCrossServerPkRace, Enter, OnClickGuess, OnClickView)
};

/// The fights of one match, each of which can be watched.
class CPanelCrossServerPkFight : public Window {
 public:
  void OpenPanel(int round, ServerPkPlayerRecord left, ServerPkPlayerRecord right);

  void Draw() override;
  void OnClickViewFight();
  CALLS(CPanelCrossServerPkFight, OnClickViewFight)

 private:
  int round = 0;
  ServerPkPlayerRecord left{}, right{};
};

class CPanelCrossServerPkGuess : public Window {
 public:
  void OnOpen(Ref wnd) override;
  void Draw() override;
  void OnClickPlayer(int side);  ///< 1 for the left one of a pair
  void OnPupupListChange();      ///< of stakes
  void OnClickGamble();
  CALLS(CPanelCrossServerPkGuess, OnClickPlayer, OnPupupListChange, OnClickGamble)

 private:
  int StakeOf(int row) const;

  std::map<int, int> stakes;  ///< what is chosen beside each pair, from 1
  std::int64_t player = 0;    ///< on whom he would bet
};

inline CPanelCrossServerPkRace g_PanelCrossServerPkRace;
inline CPanelCrossServerPkFight g_PanelCrossServerPkFight;
inline CPanelCrossServerPkGuess g_PanelCrossServerPkGuess;
