// The leaderboards: on each the same players of his server, the strongest first, and he where he belongs.
#include "data/template/club_icon.h"
#include "demo/carnival.h"
#include "demo/others.h"
#include "demo/player.h"
#include "logic/arena.h"
#include "logic/hero.h"
#include "logic/pkrank.h"
#include "logic/ranklists.h"

namespace Demo {

namespace {

constexpr int RANK = 126, STAGE = 10001;
enum List { Power = 2, Level, Arena, Clubs = 6, Ladder, Stage = 10 };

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

const Answers list(RANK, 6, [](Json ask) {
  constexpr int kListed = 50;
  const int type = ask["type"].As<int>();
  std::vector<RankRecord> all;
  for (int i = 0; i < kListed; ++i) {
    const Other player = Leader(i);
    all.push_back({.user_id = player.id,
                   .name = player.name,
                   .icon = type == Clubs ? 1 + i % int(Rows<club_icon>().size()) : player.icon,
                   .level = type == Clubs ? 10 - i / 5 : player.level,
                   .fight = player.power,
                   .stageid = STAGE + 2 * (kListed - i),
                   .score = 40 * (kListed - i),
                   .rank = i + 1});
  }
  Message info{{"type", type}};
  if (type != Clubs) {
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
    info["MyRank"] = ToJson(mine);
  }
  info["List"] = ToJson(all);
  Reply(ask, {{"info", info}});
});

}  // namespace

}  // namespace Demo
