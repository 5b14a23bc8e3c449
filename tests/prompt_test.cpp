#include "logic/promptmgr.h"

#include "data/constanttemplate.h"
#include "gametest.h"
#include "host/panels.h"
#include "host/scripthelp.h"
#include "logic/arena.h"
#include "logic/bagmgr.h"
#include "logic/hero.h"
#include "ui/prompt/unlock.h"
#include "ui/window.h"

namespace {

/// An open window with marks of these kinds, in their order.
struct Marked {
  std::string name;
  Marked(std::string_view name, std::initializer_list<const char*> kinds) : name(name) {
    boost::json::array marks;
    for (const char* kind : kinds) marks.push_back({{"sprite", kind}, {"dot", kind}});
    const JsonValue layout{{"controls", marks}};
    Layouts::Put(name, layout);
    UIUtility::ShowPanel(name);
  }
  ~Marked() { UIUtility::HidePanel(name); }
  bool operator[](int mark) const { return UIUtility::GetPanelSceneObject(name)->children[mark]->active; }
};

struct Prompts : testing::Test {
  void SetUp() override { g_Hero.level = 200; }
};

}  // namespace

TEST_F(Prompts, ARewardShowsOnEveryButtonAboveItWithinASecond) {
  Marked rewards("Rewards", {"ArenaHisReward"}), main("Menu", {"Athletics", "Mail"});
  EXPECT_FALSE(rewards[0] || main[0]);
  g_Arena.hisRank = 1;
  ScriptHelp::Step(1.1);
  EXPECT_TRUE(rewards[0] && main[0]);
  EXPECT_FALSE(main[1]);
  g_Arena.hisRank = 0;
  Marked other("Other", {});
  EXPECT_FALSE(rewards[0] || main[0]) << "whenever a window opens, too";
}

TEST_F(Prompts, TenTicketsDrawTenTimes) {
  ConstantTemplate.GachaTickets = 2002;
  for (int tickets : {0, 9, 10}) {
    g_bagMgr.UpdateBag({{.type = 2002, .amount = tickets}});
    EXPECT_EQ(PromptMgr::CheckPrompt("SingleTicket"), tickets >= 1);
    EXPECT_EQ(PromptMgr::CheckPrompt("MultiTicket"), tickets >= 10);
  }
}

TEST_F(Prompts, ALockBreaksAndTheGuideGoesOn) {
  const JsonValue layout = *ParseJson(
      R"({"controls": [{"button": "Club", "controls": [{"sprite": "Lock", "dot": "ClubLock"}]}]})");
  Layouts::Put("LockedPanel", layout);
  UIUtility::ShowPanel("LockedPanel");
  Ref club = FindPath(UIUtility::GetPanelSceneObject("LockedPanel"), "Club");
  ASSERT_FALSE(club->children[0]->active) << "the level is reached";
  bool finished = false;
  PlayUnLockEffect("LockedPanel", "Club", [&] { finished = true; });
  ASSERT_EQ(club->children.size(), 2u);
  Ref breaking = club->children[1];
  for (int step = 0; step < 4; ++step) ScriptHelp::Step(0.1);
  EXPECT_TRUE(breaking->active);
  for (int step = 0; step < 8; ++step) ScriptHelp::Step(0.1);
  EXPECT_FALSE(breaking || club->children[0]->active || finished);
  for (int step = 0; step < 6; ++step) ScriptHelp::Step(0.1);
  EXPECT_TRUE(finished);
  UIUtility::HidePanel("LockedPanel");
}
