// The leaderboards: on each the same players of his server, the strongest first, and he where he belongs.
#include "demo/club.h"
#include "demo/others.h"
#include "demo/player.h"
#include "logic/arena.h"
#include "logic/hero.h"
#include "logic/pkrank.h"
#include "logic/ranklists.h"
#include "network/msgrank.h"

namespace Demo {

namespace {

constexpr int STAGE = 10001;
enum List { Power = 2, Level, Arena, ClubPower = 6, Ladder, Stage = 10 };

/// What a list goes by. The arena's is that of its ranks, counted from below.
std::int64_t KeyOf(int list, const RankRecord& record) {
  switch (list) {
    case Level: return record.level;
    case Arena: return -record.rank;
    case Ladder: return record.score;
    case Stage: return record.stageid;
  }
  return record.fight;
}

/// Clubs go by what their members are worth together.
void RankClubs(Json ask) {
  std::vector<RankRecord> all;
  auto add = [&all](const ClubRecord& record, const ClubMembers& members) {
    all.push_back({.user_id = record.clubid,
                   .name = record.name,
                   .icon = record.icon,
                   .level = record.level,
                   .fight = PowerOf(members)});
  };
  for (const ClubRecord& other : Clubs())
    if (other.clubid != club->record.clubid) add(other, MembersOf(other));
  if (club->record.clubid) add(club->record, club->members);
  std::ranges::stable_sort(all, std::greater{}, &RankRecord::fight);
  Message info{{"type", int(ClubPower)}, {"List", ToJson(all)}};
  if (auto own = std::ranges::find(all, club->record.clubid, &RankRecord::user_id); own != all.end()) {
    own->rank = int(own - all.begin()) + 1;
    info["MyRank"] = ToJson(*own);
  }
  Reply(ask, {{"info", info}});
}

const Answers list(Rank, 6, [](Json ask) {
  constexpr int kListed = 50;
  const int type = ask["type"].As<int>();
  if (type == ClubPower) return RankClubs(ask);
  std::vector<RankRecord> all;
  for (int i = 0; i < kListed; ++i) {
    const Other player = Leader(i);
    all.push_back({.user_id = player.id,
                   .name = player.name,
                   .icon = player.icon,
                   .level = player.level,
                   .fight = player.power,
                   .stageid = STAGE + 2 * (kListed - i),
                   .score = LadderScore(i),
                   .rank = i + 1});
  }
  RankRecord mine{.user_id = me->user_id,
                  .name = me->nickname,
                  .icon = me->icon,
                  .level = me->level,
                  .fight = std::int64_t(g_Hero.GeMainBattle()),
                  .stageid = StagesPassed() + 1,
                  .score = g_pkrank.rankIntegral,
                  .rank = g_Arena.rank};
  auto place = std::ranges::find_if(
      all, [&](const RankRecord& other) { return KeyOf(type, other) <= KeyOf(type, mine); });
  if (type != Arena) mine.rank = int(place - all.begin()) + 1;
  if (place != all.end()) all.insert(place, mine);
  Reply(ask, {{"info", {{"type", type}, {"MyRank", ToJson(mine)}, {"List", ToJson(all)}}}});
});

}  // namespace

}  // namespace Demo
