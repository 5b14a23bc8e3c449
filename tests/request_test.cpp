#include "network/request.h"

#include <gtest/gtest.h>

#include "host/scripthelp.h"
#include "network/message.h"

namespace {

struct Shop : Message {
  Shop() : Message(996) {}
  void Process(const Json& reply) override {
    asked = Asked()["id"].As<int>();
    told += "P" + reply["Action"].Text();
  }
  Request& Buy(int id) { return Ask(1, "id", id); }
  Request& Fight() { return Ask(2).AnsweredBy(3).RefusedBy(4); }
  Request& SetOff() {
    return Ask(5).AnsweredIf([](const Json& reply) { return reply["user_id"].Int() == 7; });
  }
  int asked = 0;
  std::string told;
};

Shop& TheShop() {
  static Shop shop;
  shop.told = {};
  return shop;
}

void Receive(const char* text) {
  ScriptHelp::Receive(text);
  ScriptHelp::DeliverMessages();
}

auto Tell(Shop& shop, const char* what) {
  return [&shop, what] { shop.told += what; };
}

}  // namespace

TEST(Request, FollowsOnceAllThatCameHasBeenHandled) {
  Shop& shop = TheShop();
  Ref window = NewObject("window"), closed = NewObject("closed");
  shop.Buy(7).Then(window, [&](const Json& reply) { shop.told += " first " + reply["left"].Text(); });
  shop.Buy(8).Then(Tell(shop, " second")).Then(closed, Tell(shop, " never"));
  Destroy(closed);
  Receive(R"({"MsgType":996,"Action":1,"left":3,"othermsg":{"MsgType":996,"Action":9}})");
  EXPECT_EQ(shop.told, "P1P9 first 3");
  Receive(R"({"MsgType":996,"Action":1})");
  EXPECT_EQ(shop.told, "P1P9 first 3P1 second");
  EXPECT_EQ(shop.asked, 8) << "the reply names nothing";
  Receive(R"({"MsgType":996,"Action":1})");
  EXPECT_EQ(shop.asked, 0) << "a push answers nobody";
  Destroy(window);
}

TEST(Request, IsFollowedOnBehalfOfTheControlThatHasAsked) {
  Ref button = NewObject("button"), asker;
  {
    ScriptHelp::OnBehalfOf event(button);
    TheShop().Buy(7).Then([&] { asker = ScriptHelp::LastCtrl; });
  }
  Receive(R"({"MsgType":996,"Action":1})");
  EXPECT_EQ(asker, button) << "what opens then lies above its window";
  EXPECT_FALSE(ScriptHelp::LastCtrl);
  Destroy(button);
}

TEST(Request, IsAnsweredInAChainOfAnyLength) {
  Shop& shop = TheShop();
  shop.Buy(7).Then(Tell(shop, " bought"));
  std::string text = R"({"MsgType":996,"Action":1})";
  for (int i = 0; i < 1000; ++i) text = R"({"MsgType":996,"Action":9,"othermsg":)" + text + "}";
  Receive(text.c_str());
  EXPECT_EQ(shop.told.size(), std::string("P9").size() * 1000 + std::string("P1 bought").size());
}

TEST(Request, KnowsItsAnswerByOtherNumbers) {
  Shop& shop = TheShop();
  shop.Fight().Then(Tell(shop, " won")).Else(Tell(shop, " refused"));
  Receive(R"({"MsgType":996,"Action":2})");
  Receive(R"({"MsgType":996,"Action":3})");
  EXPECT_EQ(shop.told, "P2P3 won");
  shop.Fight().Then(Tell(shop, " won")).Else(Tell(shop, " refused"));
  Receive(R"({"MsgType":996,"Action":4})");
  EXPECT_EQ(shop.told, "P2P3 wonP4 refused");
  shop.SetOff().Then(Tell(shop, " here"));
  Receive(R"({"MsgType":996,"Action":5,"user_id":6})");
  EXPECT_EQ(shop.told, "P2P3 wonP4 refusedP5");
  Receive(R"({"MsgType":996,"Action":5,"user_id":7})");
  EXPECT_EQ(shop.told, "P2P3 wonP4 refusedP5P5 here");
}

TEST(Request, IsRefusedAloneWhenTheRefusalNamesIt) {
  Shop& shop = TheShop();
  auto ask = [&] {
    shop.told = {};
    shop.Buy(1).Then(Tell(shop, " bought")).Else(Tell(shop, " not bought"));
    shop.Fight().Then(Tell(shop, " won")).Else(Tell(shop, " refused"));
  };
  ask();
  Receive(R"({"MsgType":996,"Action":3,"errmsg":"no"})");
  EXPECT_EQ(shop.told, " refused");
  Receive(R"({"MsgType":996,"Action":1,"errorcode":5})");
  EXPECT_EQ(shop.told, " refused not bought");
  ask();
  Receive(R"({"errorcode":5})");
  EXPECT_EQ(shop.told, " not bought refused") << "nobody can tell whose refusal that was";
  shop.told = {};
  shop.Buy(2).Else([&](const Json& reply) { shop.told += reply["errorcode"].Text(); });
  Receive(R"({"errorcode":5})");
  EXPECT_EQ(shop.told, "5") << "the only one that waits";
}

TEST(Request, StaysKnownWhenItsAnswerSeemsLost) {
  Shop& shop = TheShop();
  auto told = [&] { return std::exchange(shop.told, {}); };
  shop.Buy(1).Then(Tell(shop, " late")).Else(Tell(shop, "put back"));
  ScriptHelp::Step(31);
  EXPECT_EQ(told(), "put back") << "also before the main window is there";
  shop.Buy(2).Then(Tell(shop, " mine"));
  Receive(R"({"MsgType":996,"Action":1})");
  EXPECT_EQ(told(), "P1 mine") << "who still waits comes first";
  Receive(R"({"MsgType":996,"Action":1})");
  EXPECT_EQ(told(), "P1 late");
  EXPECT_EQ(shop.asked, 1);

  shop.Buy(3).Then(Tell(shop, " first")).Else(Tell(shop, "again"));
  TellReconnect();
  shop.Buy(3).Then(Tell(shop, " second"));
  Receive(R"({"MsgType":996,"Action":1})");
  Receive(R"({"MsgType":996,"Action":1})");
  EXPECT_EQ(told(), "againP1 secondP1") << "it has been asked anew";

  shop.Buy(4).Then(Tell(shop, " too late"));
  ScriptHelp::Step(600);
  Receive(R"({"MsgType":996,"Action":1})");
  EXPECT_EQ(told(), "P1");
}

TEST(Request, IsAnsweredByTheReplyThatNamesIt) {
  Shop& shop = TheShop();
  shop.Buy(7).Then(Tell(shop, " first"));
  TellReconnect();
  shop.Buy(8).Then(Tell(shop, " second"));
  Receive(R"({"MsgType":996,"Action":1,"id":7})");
  Receive(R"({"MsgType":996,"Action":1,"info":{"id":8}})");
  EXPECT_EQ(shop.told, "P1 firstP1 second");
}

TEST(Request, OutlivesARefusalThatMayMeanSomethingFromBeforeAReconnect) {
  Shop& shop = TheShop();
  shop.Fight().Else(Tell(shop, "lost "));
  TellReconnect();
  const auto refused = [&](const Json& reply) { shop.told += reply ? "refused " : "free "; };
  shop.Buy(2).Then(Tell(shop, " bought ")).Else(refused);
  Receive(R"({"errorcode":5})");
  Receive(R"({"MsgType":996,"Action":1})");
  EXPECT_EQ(shop.told, "lost free P1 bought ");
  shop.Buy(3).Else(refused);
  Receive(R"({"errorcode":5})");
  EXPECT_EQ(shop.told, "lost free P1 bought refused ") << "the next one means the only one that waits";
}

TEST(Request, IsLetGoByARefusalThatMayHaveMeantIt) {
  Shop& shop = TheShop();
  shop.Buy(1).Then(Tell(shop, " bought")).Else(Tell(shop, "free "));
  Receive(R"({"MsgType":995,"Action":1,"errorcode":5})");
  EXPECT_EQ(shop.told, "") << "another feature's";
  Receive(R"({"MsgType":996,"Action":8,"errorcode":5})");
  Receive(R"({"MsgType":996,"Action":1})");
  EXPECT_EQ(shop.told, "free P1 bought");
}
