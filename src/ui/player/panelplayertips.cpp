#include "ui/player/panelplayertips.h"

#include "lib/text.h"
#include "logic/playerinfo.h"
#include "ui/playercard.h"

void CPanelPlayerTips::Draw() {
  enum Control { Player, Club };
  if (!g_PlayerInfo.UserInfo) return logerror("Can not find user info!");
  PlayerCard::Of(*g_PlayerInfo.UserInfo).Show(m_wnd[Player]);
  m_wnd[Club]->text = WithoutMarkup(g_PlayerInfo.UserInfo->clubname);
}

void CPanelPlayerTips::OnClickLookDetail() {
  UIUtility::ShowPanel("PlayerInfoPanel");
  OnClickClose();
}
