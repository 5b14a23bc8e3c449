#include "network/msgtime.h"

#include "lib/clock.h"
#include "logic/serverawards.h"

void CMsgTime::Process(const Json& reply) {
  switch (reply["Action"].Int()) {
    case TIME: TellHour(reply["time"].As<int>()); break;
    case Fruit: g_ServerAwards.SetFruitOpen(reply["open"].Int() == 1); break;
    case Reset: TellNewDay(); break;
    case ServerTime: Time.SetServerTime(reply["time"].Number()); break;
  }
}
