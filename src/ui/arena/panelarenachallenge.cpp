#include "ui/arena/panelarenachallenge.h"

#include "logic/hero.h"
#include "ui/playercard.h"

namespace {

/// He stands there from head to waist.
void ShowFighter(Ref card, const PvpPlayer& player) {
  PlayerCard{.name = player.name, .power = player.power}.Show(card);
  card[PlayerCard::Head]->texture = CHero::GetHalfIconById(player.icon);
}

}  // namespace

void CArenaChallengePanel::ToOpen(const std::array<PvpPlayer, 2>& newPlayers) {
  players = newPlayers;
  UIUtility::ShowPanel("ArenaChallengePanel");
}

void CArenaChallengePanel::OnOpen(Ref wnd) {
  for (int i : {0, 1}) ShowFighter(wnd[i], players[i]);
  shown = Timer(1);
}

void CArenaChallengePanel::Update(double) {
  if (shown.IsOver()) UIUtility::HidePanel("ArenaChallengePanel");
}
