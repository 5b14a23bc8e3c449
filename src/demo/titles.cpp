// Titles: what the player has earned before he came here.
#include "data/template/titletemplate.h"
#include "demo/server.h"

namespace Demo {

namespace {

constexpr int TITLE = 135;

struct Titles {
  double lastBlow = 0;  ///< when he got the one for the world boss, which lasts for some days
};
Kept<Titles> titles("titles");

const AtLogin tell([] {
  constexpr int kForFirstCharge = 8001, kForLastBlow = 8005;
  if (!titles->lastBlow) titles->lastBlow = Now();
  boost::json::array owned{Message{{"type", kForFirstCharge}, {"iswear", 1}}};
  const auto* row = Find<TitleTemplate>(kForLastBlow);
  if (const double left = titles->lastBlow + row->timeLimit - Now(); left > 0)
    owned.push_back(Message{{"type", kForLastBlow}, {"iswear", 0}, {"remaintime", left}});
  Send(TITLE, 1, {{"TitleInfo", owned}});
});

}  // namespace

}  // namespace Demo
