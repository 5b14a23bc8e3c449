#include "logic/contests.h"

#include "data/template/activeallpersontemplate.h"
#include "logic/hero.h"
#include "logic/session.h"

CContests g_Contests;
CLEARED_AT_LOGIN(g_Contests);

int CContests::GetActivityRank(int contest) const {
  auto list = ranks.find(contest);
  if (list == ranks.end()) return 0;
  auto own = std::ranges::find(list->second, g_Hero.GetID(), &ContestRankRecord::user_id);
  return own == list->second.end() ? 0 : int(own - list->second.begin()) + 1;
}

bool CContests::IsActivityPrompt(int contest) const {
  auto record = data.find(contest);
  if (record == data.end()) return false;
  const auto& [score, claimed] = record->second;
  return std::ranges::any_of(
      FindAll<&ActiveAllPersonTemplate::activetype>(contest), [&](const ActiveAllPersonTemplate* row) {
        return row->score <= score && std::ranges::find(claimed, row->pos) == claimed.end();
      });
}
