// Titles: what the player has earned before he came here.
#include "data/template/titletemplate.h"
#include "demo/server.h"

namespace Demo {

namespace {

constexpr int TITLE = 135;
constexpr int kForFirstCharge = 8001, kForLastBlow = 8005;

struct Titles {
  double lastBlow = 0;  ///< when he got the one for the world boss, which lasts for some days
  int worn = 8001;
};
Kept<Titles> titles("titles");

/// The record of one that he owns, as he would be told of it now.
Message Title(int type) {
  Message title{{"type", type}, {"iswear", int(type == titles->worn)}};
  if (type == kForLastBlow) title["remaintime"] = titles->lastBlow + Find<TitleTemplate>(type)->timeLimit - Now();
  return title;
}

const AtLogin tell([] {
  if (!titles->lastBlow) titles->lastBlow = Now();
  boost::json::array owned;
  for (int type : {kForFirstCharge, kForLastBlow})
    if (Message title = Title(type); !title.contains("remaintime") || title["remaintime"].to_number<double>() > 0)
      owned.push_back(std::move(title));
  Send(TITLE, 1, {{"TitleInfo", owned}});
});

const Answers putOn(TITLE, 2, [](Json ask) {
  titles->worn = ask["type"].As<int>();
  Reply(ask, {{"TitleInfo", Title(titles->worn)}});
});

const Answers takeOff(TITLE, 3, [](Json ask) {
  titles->worn = 0;
  Reply(ask, {{"TitleInfo", Title(ask["type"].As<int>())}});
});

}  // namespace

}  // namespace Demo
