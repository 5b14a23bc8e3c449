#include "ui/player/panelplayertips.h"

#include "logic/hero.h"
#include "logic/playerinfo.h"

namespace {

enum Control { Name, Power, Club, Level, Vip, Head };

}  // namespace

void CPanelPlayerTips::OnRefresh() {
  if (!g_PlayerInfo.UserInfo) return logerror("Can not find user info!");
  const PlayerUserInfo& player = *g_PlayerInfo.UserInfo;
  m_wnd[Name]->text = player.GetName();
  m_wnd[Power]->text = std::to_string(player.nTotalFight);
  m_wnd[Club]->text = player.clubname;
  m_wnd[Level]->text = std::to_string(player.level);
  m_wnd[Vip]->text = player.GetVipText();
  m_wnd[Head]->texture = CHero::GetIconById(player.icon);
}

void CPanelPlayerTips::OnClickLookDetail() {
  UIUtility::ShowPanel("PlayerInfoPanel");
  OnClickClose();
}
