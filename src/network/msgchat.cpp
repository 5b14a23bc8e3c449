#include "network/msgchat.h"

#include "host/panels.h"
#include "logic/clubwar.h"
#include "logic/hero.h"
#include "ui/clubwar/panelclubwarbarrage.h"

Request& CMsgChat::SendWorldChat(const std::string& text) {
  return Ask(ACTION_SEND_CHAT, "type", int(World), "message", text);
}

Request& CMsgChat::SendClubWarChat(const std::string& text) {
  return Ask(ACTION_SEND_CHAT, "type", int(ClubWar), "message", text, "name", g_Hero.GetName(), "vip",
             g_Hero.GetVipLevel());
}

/// Lines to all come over the host. Those of the war are for who looks at its map.
void CMsgChat::Process(const Json& reply) {
  if (reply["Action"].Int() != ACTION_SEND_CHAT || reply["type"].Int() != ClubWar) return;
  if (!UIUtility::GetPanelSceneObject("ClubWarPanel")) return;
  const auto line = reply.As<ClubWarMessage>();
  g_ClubWar.AddChatMsg(line);
  g_PanelClubWarBarrage.ShowMessage(line);
}
