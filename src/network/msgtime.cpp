#include "network/msgtime.h"

#include "lib/clock.h"
#include "logic/serverawards.h"
#include "ui/window.h"

namespace {

/// The windows are drawn once, when everybody has heard of it.
void BeginDay() {
  TellNewDay();
  UpdatePlayerInfo();
}

}  // namespace

void CMsgTime::Process(const Json& reply) {
  switch (reply["Action"].Int()) {
    case TIME: TellHour(reply["time"].As<int>()); break;
    case Fruit: g_ServerAwards.SetFruitOpen(reply["open"].Int() == 1); break;
    case Reset: BeginDay(); break;
    case ServerTime: Time.SetServerTime(reply["time"].Number()); break;
  }
}
