#include "network/msgfriend.h"

#include "data/gamemessage.h"
#include "host/panels.h"
#include "logic/playerinfo.h"

CALLABLE(g_MsgFriend);

namespace {

void Show(const Json& reply) {
  Json info = reply["Info"];
  // Nobody stands behind some names of the rankings.
  if (!info["UserInfo"] || info["nfc"].Int() == 1) return Tell("PlayerDontLookNpc");
  g_PlayerInfo.SetPlayerInfoData(info);
  UIUtility::ShowPanel("PlayerTipsPanel");
}

}  // namespace

Request& CMsgFriend::RequestPlayerInfo(Id player, std::optional<Id> server) {
  Request& request = Begin(PlayerInfo).append("targetid", player);
  if (server) request.append("serverid", *server);
  return SendMsg().ThenShow(Show);
}

void CMsgFriend::Process(const Json& reply) {
  if (reply["Action"].Int() == PlayerInfo && !Asked()) Show(reply);
}
