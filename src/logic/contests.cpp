#include "logic/contests.h"

#include "data/template/activeallpersontemplate.h"
#include "lib/lookup.h"
#include "logic/hero.h"
#include "logic/session.h"
#include "logic/welfactivitymgr.h"
#include "logic/welfaretabs.h"

CContests g_Contests;
CLEARED_AT_LOGIN(g_Contests);

namespace {

bool IsOn(int kind, int contest = 0) { return g_WelfActivityMgr.GetEventTime(kind, contest) > 0; }

const WelfareTab kRankings[] = {
    {WELF_TYPE::LevelRank, [] { return IsOn(ActivityType::LevelRank); }},
    {WELF_TYPE::FightRank, [] { return IsOn(ActivityType::FightRank); }},
    {WELF_TYPE::ChargeRank, [] { return IsOn(ActivityType::ChargeRank); },
     [] { return IsOn(ActivityType::ChargeRank) && !g_Contests.looked.contains(WELF_TYPE::ChargeRank); }},
};

/// The tab of a contest, by its AllActivityType.
WelfareTab ContestTab(int contest) {
  return {WELF_TYPE::GoldMan + contest - 1, [=] { return IsOn(ActivityType::AllActivity, contest); },
          [=] { return g_Contests.IsActivityPrompt(contest); }};
}
const WelfareTab kContests[] = {ContestTab(1), ContestTab(2), ContestTab(3), ContestTab(4), ContestTab(5)};

template <class Record>
int OwnPlace(const std::vector<Record>& ranking) {
  auto own = std::ranges::find(ranking, g_Hero.GetID(), &Record::user_id);
  return own == ranking.end() ? 0 : int(own - ranking.begin()) + 1;
}

}  // namespace

int CContests::GetActivityRank(int contest) const {
  auto* list = Lookup(ranks, contest);
  return list ? OwnPlace(*list) : 0;
}

int CContests::GetChargeRank() const { return OwnPlace(chargeRank); }

bool CContests::IsActivityPrompt(int contest) const {
  auto* record = Lookup(data, contest);
  if (!record) return false;
  const auto& [score, claimed] = *record;
  return std::ranges::any_of(
      FindAll<&ActiveAllPersonTemplate::activetype>(contest), [&](const ActiveAllPersonTemplate* row) {
        return row->score <= score && std::ranges::find(claimed, row->pos) == claimed.end();
      });
}
