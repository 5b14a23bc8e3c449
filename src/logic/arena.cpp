/*
 * Keeps what the server tells of the arena and derives from it what can be claimed and when the
 * player is prompted. Times arrive relative to now: reports are turned into moments of server
 * time, and the cooldown becomes a running timer. The prompts read this state afresh at each
 * check.
 */
#include "logic/arena.h"

#include "data/constanttemplate.h"
#include "data/template/athleticehisprizetemplate.h"
#include "logic/counters.h"
#include "logic/functionopen.h"
#include "logic/promptmgr.h"
#include "logic/session.h"

CArena g_Arena;
CLEARED_AT_LOGIN(g_Arena);

namespace {

constexpr std::size_t kReports = 10;

const DailyCounter kCounters[] = {
    {"athletics", g_Arena.arenaLeftCnt, [] { return 5; }},
    {"athbuytime", g_Arena.arenaBuyCnt},
};

const Prompt kPrompts[] = {
    {"ArenaHisReward", [] { return !g_Arena.GetHisCanGet().empty(); }},
    {"Arena",
     [] {
       // While no cooldown has been told, GetArenaCd gives 999, so fights that are left don't
       // prompt yet.
       return IsFunctionOpened(ConstantTemplate.AthleticsPanelLock) &&
              (PromptMgr::CheckPrompt("ArenaReward") ||
               (g_Arena.arenaLeftCnt > 0 && g_Arena.GetArenaCd() <= 0));
     }},
};

}  // namespace

int ArenaDefenceRecord::GetLevel(Id hero) const {
  auto told = std::ranges::find(detail, hero, &Hero::entry);
  return told == detail.end() ? 1 : told->level;
}

std::vector<int> CArena::GetHisCanGet() const {
  std::vector<int> reached;
  // A smaller rank is better: a best rank of 80 reaches a row with rank 100, but not one with 50.
  for (const AthleticeHisprizeTemplate& row : Rows<AthleticeHisprizeTemplate>())
    if (hisRank > 0 && hisRank <= row.rank && !hisPrize.contains(row.pos)) reached.push_back(row.pos);
  return reached;
}

void CArena::SetEnemyArenaData(Json record) {
  // A record without a user_id, or with the same one, adds to what is known; only another id
  // clears it first.
  if (Id other = 0; Read(record["user_id"], other) && other != enemyArena.user_id) enemyArena = {};
  Merge(enemyArena, record);
  // Merged data may bring a layout of another length; afterwards it has exactly kTeamSlots places.
  enemyArena.defLayout.resize(kTeamSlots);
}

void CArena::SetArenaReportData(std::vector<ArenaReportRecord> news) {
  // Must come before the times are converted and the lists joined. Reports with an id of 0 or less
  // can't be recognised and are always added.
  std::erase_if(news, [this](const ArenaReportRecord& report) {
    return report.id > 0 && std::ranges::count(arenaReport, report.id, &ArenaReportRecord::id) > 0;
  });
  for (ArenaReportRecord& report : news) report.time = Time.GetServerTime() - report.time;
  // With 9 kept and 2 new ones there are 11, and the last of the old ones is cut off.
  news.insert(news.end(), arenaReport.begin(), arenaReport.end());
  if (news.size() > kReports) news.resize(kReports);
  arenaReport = std::move(news);
}

void CArena::SetArenaCd(double seconds) { cooldown = Timer(seconds); }

double CArena::GetArenaCd() const {
  constexpr double kUnknown = 999;
  return cooldown ? std::max(cooldown->Left(), 0.0) : kUnknown;
}
