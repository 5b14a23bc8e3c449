#include "ui/arena/panelarenachallenge.h"

#include "data/template/avatartemplate.h"
#include "data/template/playertemplate.h"
#include "lib/clock.h"

namespace {

enum Controls { Portrait, Name, Power, ForEach };

}  // namespace

void CArenaChallengePanel::ToOpen(const std::array<PvpPlayer, 2>& newPlayers) {
  players = newPlayers;
  UIUtility::ShowPanel("ArenaChallengePanel");
}

void CArenaChallengePanel::OnOpen(Ref wnd) {
  for (int i : {0, 1}) {
    const PvpPlayer& player = players[i];
    const int first = i * ForEach;
    const auto* look = Find<PlayerTemplate>(player.icon);
    if (const auto* avatar = look ? Find<AvatarTemplate>(look->avatarId) : nullptr)
      wnd[first + Portrait]->texture = avatar->halfIcon;
    wnd[first + Name]->text = player.name;
    wnd[first + Power]->text = player.power ? std::to_string(player.power) : "";
  }
  hidesAt = Time.GetServerTime() + 1;
}

void CArenaChallengePanel::Update(double now) {
  if (now >= hidesAt) UIUtility::HidePanel("ArenaChallengePanel");
}
