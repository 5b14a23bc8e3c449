#include "network/msgrank.h"

#include "host/client.h"
#include "logic/ranklists.h"

void CMsgRank::Process(const Json& reply) {
  Json info = reply["info"];
  if (reply["Action"].Int() != SINGLE || !info) return;
  auto list = info.As<RankList>();
  g_RankLists[list.type] = std::move(list);
  RefreshWnd("RankPanel");
}
