#include "ui/arena/panelarenaredpacket.h"

#include "data/template/athleticsredpacket.h"
#include "logic/arena.h"
#include "network/msgarena.h"
#include "ui/itemcard.h"

void CArenaRedPacketPanel::OnOpen(Ref wnd) {
  enum { Rank, Packets, PacketsAgain, Prizes };
  auto* row = RowAt<AthleticsRedPacket>(g_Arena.yesterdayRank);
  wnd[Rank]->text = std::to_string(g_Arena.yesterdayRank);
  for (int label : {Packets, PacketsAgain}) wnd[label]->text = std::to_string(row ? row->num : 0);
  if (row)
    ItemCard::ShowReward(wnd[Prizes], row->rewardID);
  else
    ItemCard::ShowItems(wnd[Prizes], {});
}

void CArenaRedPacketPanel::OnConfirmClick() {
  ONCE(handing);
  g_MsgArena.SendRedPacketMsg().Else(UpdatePlayerInfo);
  UpdatePlayerInfo();
  OnClickClose();
}
