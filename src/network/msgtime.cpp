#include "network/msgtime.h"

#include "lib/clock.h"

void CMsgTime::Process(const Json& reply) {
  switch (reply["Action"].Int()) {
    case TIME: TellHour(reply["time"].As<int>()); break;
    case Reset: TellNewDay(); break;
    case ServerTime: Time.SetServerTime(reply["time"].Number()); break;
  }
}
