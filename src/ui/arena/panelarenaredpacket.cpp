#include "ui/arena/panelarenaredpacket.h"

#include "data/template/athleticsredpacket.h"
#include "logic/arena.h"
#include "network/msgarena.h"
#include "ui/itemcard.h"

void CArenaRedPacketPanel::Draw() {
  enum { Rank, Packets, PacketsAgain, Prizes };
  auto* row = RowAt<AthleticsRedPacket>(g_Arena.yesterdayRank);
  m_wnd[Rank]->text = std::to_string(g_Arena.yesterdayRank);
  for (int label : {Packets, PacketsAgain}) m_wnd[label]->text = std::to_string(row ? row->num : 0);
  if (row) ItemCard::ShowReward(m_wnd[Prizes], row->rewardID);
  else ItemCard::ShowItems(m_wnd[Prizes], {});
}

void CArenaRedPacketPanel::OnConfirmClick() {
  ONCE(handing);
  g_MsgArena.SendRedPacketMsg();
  DrawWindows();
  OnClickClose();
}
