#include "network/msgtime.h"

#include <gtest/gtest.h>

#include "host/client.h"
#include "lib/clock.h"

namespace {

class CMsgProbe : public Message {
 public:
  CMsgProbe() : Message(9999) {}
  void Process(const Json&) override {}
  void OnHour(int hour) override { notes += "hour " + std::to_string(hour) + ";"; }
  void OnNewDay() override { notes += "day;"; }
  void OnReLogin() override { notes += "relogin;"; }
  std::string notes;
} probe;

}  // namespace

TEST(TimePush, TellsFeaturesTheHourAndTheDay) {
  probe.notes.clear();
  for (const char* push : {R"({"MsgType":121,"Action":1,"time":18})", R"({"MsgType":121,"Action":2})",
                           R"({"MsgType":"121","Action":"5"})", R"({"MsgType":121,"Action":1,"time":"5"})"})
    ProcessTcpJsonMsg(push);
  EXPECT_EQ(std::exchange(probe.notes, ""), "hour 18;day;hour 5;");
  SendReLogin();
  ProcessTcpJsonMsg(R"({"MsgType":1,"Action":11,"ret":1,"IsRelogin":1})");
  ProcessTcpJsonMsg(R"({"MsgType":1,"Action":11,"IsRelogin":1})");
  EXPECT_EQ(probe.notes, "relogin;");
}

TEST(TimePush, SetsTheClock) {
  ProcessTcpJsonMsg(R"({"MsgType":121,"Action":6,"time":1767225600.5})");
  EXPECT_EQ(Time.serverTimeInner, 1767225600.5);
  ProcessTcpJsonMsg(R"({"MsgType":121,"Action":6})");
  EXPECT_EQ(Time.serverTimeInner, 1767225600.5)
      << "a push without a time must not throw the clock back to 1970";
}
