// Red packets that others hand out to the whole server.
#include "demo/server.h"
#include "network/msgpynote.h"

namespace Demo {

namespace {

const Answers grab(PYNOTE, 11, [](Json ask) {
  const Items found{{kDiamond, 88}, {kGold, 5000}};
  Give(found);
  boost::json::array prize;
  for (const Item& item : found) prize.push_back(Message{{"item", item.id}, {"num", item.count}});
  Reply(ask, {{"prize", prize}});
});

}  // namespace

}  // namespace Demo
