/*
 * Checks how long a Wait keeps a method from running again, with a made-up message class whose
 * methods begin with ONCE. A call that sends nothing leaves no wait behind, while one that asks
 * holds until its reply or refusal is delivered. Process can stretch the wait past the reply, and
 * Later begins it before the request goes out.
 */
#include "network/wait.h"

#include <gtest/gtest.h>

#include "host/scripthelp.h"
#include "lib/clock.h"
#include "network/message.h"

namespace {

/// Asks the server when it is told to.
struct Wheel : Message {
  Wheel() : Message(999) {}
  void Process(const Json& reply) override {
    if (reply["Action"].Int() == 1) spinning.Last(1);  // the wheel still turns
  }
  void Spin() {
    ONCE(spinning);
    ++spins;
    if (pays) Ask(1);
  }
  void Claim() {
    ONCE();
    ++claims;
    Ask(2);
  }
  void Feed() {
    ONCE(feeding);
    // Later ties the delayed step to the wait, so the calls made at once and after 0.6 s are both
    // turned away and fed stays 1.
    ScriptHelp::StartCoroutine({0.5, feeding.Later([this] { ++fed, Ask(3); })});
  }
  Wait spinning, feeding;
  bool pays = true;
  int spins = 0, claims = 0, fed = 0;
};

void Receive(const char* text) {
  ScriptHelp::Receive(text);
  ScriptHelp::DeliverMessages();
}

}  // namespace

TEST(Wait, LastsUntilTheAnswerAndWhatFollowsIt) {
  static Wheel wheel;
  wheel.pays = false;
  wheel.Spin();
  wheel.Spin();
  EXPECT_EQ(wheel.spins, 2) << "nothing was sent";
  wheel.pays = true;
  wheel.Spin();
  wheel.Spin();
  EXPECT_EQ(wheel.spins, 3);
  wheel.Claim();
  wheel.Claim();
  EXPECT_EQ(wheel.claims, 1) << "each method has a wait of its own";
  Receive(R"({"MsgType":999,"Action":2})");
  wheel.Claim();
  EXPECT_EQ(wheel.claims, 2);
  EXPECT_TRUE(wheel.spinning);

  Receive(R"({"MsgType":999,"Action":1})");
  wheel.Spin();
  EXPECT_EQ(wheel.spins, 3) << "it still turns";
  // 1.1 s outlasts the one second that Process gave to Last.
  ScriptHelp::Step(1.1);
  wheel.Spin();
  EXPECT_EQ(wheel.spins, 4);

  // An effect plays first: the wait begins with it.
  wheel.Feed();
  wheel.Feed();
  ScriptHelp::Step(0.6);
  wheel.Feed();
  ScriptHelp::Step(0.6);
  EXPECT_EQ(wheel.fed, 1);
  Receive(R"({"MsgType":999,"Action":3,"errorcode":5})");
  EXPECT_FALSE(wheel.feeding);
  EXPECT_TRUE(wheel.spinning) << "another's refusal is not its own";
  // Without an Action the refusal ends the spinning too, which the one for Action 3 had left
  // alone.
  Receive(R"({"errorcode":5})");
  EXPECT_FALSE(wheel.spinning);
}
