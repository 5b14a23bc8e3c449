#include "ui/arena/panelarenachallenge.h"

#include "ui/playercard.h"

void CArenaChallengePanel::ToOpen(const std::array<PvpPlayer, 2>& newPlayers) {
  players = newPlayers;
  UIUtility::ShowPanel("ArenaChallengePanel");
}

void CArenaChallengePanel::OnOpen(Ref wnd) {
  for (int i : {0, 1})
    PlayerCard{.icon = players[i].icon, .name = players[i].name, .power = players[i].power}.ShowHalf(wnd[i]);
  shown = Timer(1);
}

void CArenaChallengePanel::Update(double) {
  if (shown.IsOver()) UIUtility::HidePanel("ArenaChallengePanel");
}
