#include "network/msgrank.h"

#include "logic/ranklists.h"

Request& CMsgRank::QueryList(int type) {
  return Ask(SINGLE, "type", type).AnsweredIf([type](const Json& reply) {
    return reply["info"]["type"].As<int>() == type;
  });
}

void CMsgRank::Process(const Json& reply) {
  Json info = reply["info"];
  if (reply["Action"].Int() != SINGLE || !info) return;
  auto list = info.As<RankList>();
  g_RankLists[list.type] = std::move(list);
}
