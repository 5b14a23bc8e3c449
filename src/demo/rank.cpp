// The leaderboards: on each the same players of his server, the strongest first, and he where he belongs.
#include "data/template/club_icon.h"
#include "demo/others.h"
#include "demo/player.h"
#include "logic/hero.h"
#include "logic/pkrank.h"

namespace Demo {

namespace {

constexpr int RANK = 126, CLUBS = 6, STAGE = 10001;

const Answers list(RANK, 6, [](Json ask) {
  constexpr int kListed = 50;
  const int type = ask["type"].As<int>();
  const double power = g_Hero.GeMainBattle();
  boost::json::array all;
  int place = 1;
  for (int i = 0; i < kListed; ++i) {
    const Other player = Leader(i);
    if (double(player.power) > power) ++place;
    all.push_back({{"user_id", player.id},
                   {"name", player.name},
                   {"icon", type == CLUBS ? 1 + i % int(Rows<club_icon>().size()) : player.icon},
                   {"level", type == CLUBS ? 10 - i / 5 : player.level},
                   {"fight", player.power},
                   {"stageid", STAGE + 2 * (kListed - i)},
                   {"score", 40 * (kListed - i)}});
  }
  Message info{{"type", type}, {"List", all}};
  if (type != CLUBS)
    info["MyRank"] = Message{{"rank", place},
                             {"fight", std::int64_t(power)},
                             {"level", me->level},
                             {"stageid", STAGE},
                             {"score", g_pkrank.rankIntegral}};
  Reply(ask, {{"info", info}});
});

}  // namespace

}  // namespace Demo
