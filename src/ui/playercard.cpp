#include "ui/playercard.h"

#include "data/gamemessage.h"
#include "logic/hero.h"
#include "logic/playerinfo.h"

std::string NameWithServer(const std::string& name, Id server) {
  return GLGetNameWithServer(name, server ? std::optional(server) : std::nullopt);
}

PlayerCard PlayerCard::Of(const PlayerUserInfo& player) {
  return {player.icon,  player.name,        player.serverid.value_or(0),
          player.level, player.nTotalFight, player.viplv};
}

void PlayerCard::Show(Ref card, int first) const {
  card[first + Head]->texture = CHero::GetIconById(icon);
  card[first + Name]->text = NameWithServer(name, server);
  card[first + Level]->text = level > 0 ? GameMessage("PLAYER_INFO_LV", level) : "";
  card[first + Power]->text = power > 0 ? std::to_string(power) : "";
  card[first + Vip]->text = vip > 0 ? GameMessage("PlayerVip", vip) : "";
}

void PlayerCard::ShowHalf(Ref card) const {
  Show(card);
  card[Head]->texture = CHero::GetHalfIconById(icon);
}
