#include "logic/teamgembag.h"

CTeamGemBag g_TeamGemBag;
CLEARED_AT_LOGIN(g_TeamGemBag);

void CTeamGemBag::InitBag(const std::vector<GemRecord>& all) {
  gems.clear();
  for (const GemRecord& gem : all) gems[gem.id] = gem;
}

void CTeamGemBag::InitBaseBag(const std::vector<CItem>& all) {
  stock.clear();
  for (const CItem& gem : all) stock[gem.type] = gem.amount;
}

void CTeamGemBag::UpdateBag(const Json& change) {
  Json single = change["GemInfo"], base = change["BaseGemInfo"];
  for (const auto& ids : single["Delete"].As<std::vector<std::vector<Id>>>())
    for (Id id : ids) gems.erase(id);
  for (const char* kind : {"Insert", "Update"})
    single[kind].ForEach([&](std::string_view, Json gem) { Merge(gems[gem["id"].Int()], gem); });
  for (const CItem& gem : base["Add"].As<std::vector<CItem>>()) stock[gem.type] += gem.amount;
  for (const CItem& gem : base["Reduce"].As<std::vector<CItem>>()) stock[gem.type] -= gem.amount;
}

std::int64_t CTeamGemBag::GetGemCountByType(Id entry) const {
  auto inStock = stock.find(entry);
  return (inStock == stock.end() ? 0 : inStock->second) +
         std::ranges::count_if(gems, [&](auto& gem) { return gem.second.type == entry && gem.second.gempos == 0; });
}
