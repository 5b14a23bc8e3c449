#include "data/itemtables.h"
#include "ui/cost.h"

#include "data/gamemessage.h"
#include "gametest.h"
#include "logic/bagmgr.h"
#include "logic/hero.h"
#include "network/message.h"
#include "network/wait.h"
#include "ui/tips/panelcommontips.h"
#include "ui/window.h"

namespace {

constexpr Id kShard = 20192, kExp = 40501;

class CostTest : public testing::Test {
 protected:
  /// What the player reads when he tries to pay.
  static std::string Told(const Cost& cost) {
    const bool pays = cost.Pay();
    EXPECT_EQ(pays, MessageBoxPanel::unseen.empty());
    std::string text = MessageBoxPanel::unseen.empty() ? "" : MessageBoxPanel::unseen.front();
    MessageBoxPanel::unseen.clear();
    return text;
  }
};

}  // namespace

TEST_F(CostTest, TellsTheFirstThingThatIsMissing) {
  Cost cost = Cost().Level(12).Gold(500).Items({{kShard, 3}}).Diamonds(10).Else("DiamondLess");
  g_Hero.level = 11;
  EXPECT_EQ(Told(cost), GameMessage("heroLevelOpen", 12));
  g_Hero.level = 12;
  EXPECT_EQ(Told(cost), GameMessage("GoldLess"));
  g_Hero.gold = 500;
  EXPECT_EQ(Told(cost), GameMessage("lessItem", Template::GetItemTemplate(kShard)->name));
  g_bagMgr.UpdateBag({{kShard, 3}});
  EXPECT_FALSE(cost.IsMet());
  EXPECT_EQ(Told(cost), GameMessage("DiamondLess"));
  g_Hero.diamond = 10;
  EXPECT_EQ(Told(cost), "");
  EXPECT_TRUE(cost.IsMet());
}

TEST_F(CostTest, ShowsACardForEachItemAndFollowsTheBag) {
  Ref strip = NewObject("strip");
  for (int i = 0; i < 3; ++i) Instantiate(Layouts::Find("ItemCard"), strip)->kind = Kind::Row;
  auto count = [&](int card) { return FindChild(strip->children[card], "Count"); };
  Show(strip, Cost().Gold(7).Items({{kShard, 3}, {kExp, 1}}));
  EXPECT_EQ(count(0)->text, "0/3");
  EXPECT_EQ(count(0)->color, Hex(0xff0000));
  EXPECT_EQ(count(1)->text, "0/1");
  EXPECT_FALSE(strip->children[2]->active);
  g_bagMgr.UpdateBag({{kShard, 4}});
  DrawWindows();
  EXPECT_EQ(count(0)->text, "4/3");
  EXPECT_EQ(count(0)->color, Color(1));

  // A label that says something else by now is left alone.
  Ref label = NewObject("label");
  label->kind = Kind::Label;
  label->color = Hex(0x123456);
  Show(label, Cost().Gold(7), CostColors::RedText);
  EXPECT_EQ(label->text, "[ff0000]7");
  Show(label, Cost().Gold(7));
  EXPECT_EQ(label->color, Hex(0xff0000));
  label->text = "MAX";
  DrawWindows();
  EXPECT_EQ(label->text, "MAX");
  EXPECT_EQ(label->color, Hex(0x123456));
}

TEST_F(CostTest, AskedFirstThePlayerPaysWhatItCostsWhenHeConfirms) {
  struct : Message {
    using Message::Message;
    void Process(const Json&) override {}
    void Buy() {
      ONCE();
      auto pay = [this] {
        if (Cost().Diamonds(price).Else("DiamondLess").Pay()) Message::Ask(1), ++sent;
      };
      ::Ask("sure?", pay, &silenced);
    }
    int price = 5, sent = 0;
    bool silenced = false;
  } static shop(998);
  g_Hero.diamond = 5;
  shop.Buy();
  shop.price = 6;
  g_CommonTipsPanel.OnClickRight();
  EXPECT_EQ(shop.sent, 0);
  g_Hero.diamond = 6;
  shop.Buy();
  g_CommonTipsPanel.m_wnd[9]->on = true;
  g_CommonTipsPanel.OnClickLeft();
  EXPECT_FALSE(shop.silenced) << "the tick counts only for who confirms";
  shop.Buy();
  g_CommonTipsPanel.m_wnd[9]->on = true;
  g_CommonTipsPanel.OnClickRight();
  EXPECT_EQ(shop.sent, 1);
  EXPECT_TRUE(shop.silenced);
  shop.Buy();
  EXPECT_EQ(shop.sent, 1) << "the answer to the first is awaited";
}
