// The ways to get something: closed until the player may go there, and until somebody has built what is there.
#include "data/gamemessage.h"
#include "gametest.h"
#include "host/calls.h"
#include "host/panels.h"
#include "logic/clubmgr.h"
#include "logic/hero.h"
#include "ui/hyperlink/hyperlinkobj.h"

namespace {

/// Stands for the class of a window.
struct Probe {
  std::string notes;
  void OpenPanel(int page) { notes += "page " + std::to_string(page); }
  void OpenByChapterID(int chapter) { notes += "chapter " + std::to_string(chapter); }
  CALLS(Probe, OpenPanel, OpenByChapterID)
};

struct GetWays : GameTest {
  void SetUp() override {
    ClearLoginData();
    MessageBoxPanel::unseen.clear();
    Calls::Forget("Probe");
    Calls::Register("Probe", &probe, probe.Methods());
    Calls::Register("Nobody", nullptr, {});
  }
  static void Build(std::string_view window, std::string_view windowClass) {
    const JsonValue layout{{"class", windowClass}};
    EXPECT_EQ(Layouts::Put(window, layout), "");
  }
  static std::string Told() {
    const std::string text = MessageBoxPanel::unseen.empty() ? "" : MessageBoxPanel::unseen.back();
    MessageBoxPanel::unseen.clear();
    return text;
  }
  std::string Noted() { return std::exchange(probe.notes, ""); }

  Probe probe;
};

}  // namespace

TEST_F(GetWays, OpenWithTheLevelAndTheWindow) {
  const HyperlinkObj gold(17);  // a daily stage: the second in its window
  Build("DailyPanel", "Nobody");
  g_Hero.level = 17;
  EXPECT_FALSE(gold.Available(true));
  EXPECT_EQ(Told(), GameMessage("ActivityLevelLimit", 18));
  g_Hero.level = 18;
  EXPECT_FALSE(gold.Available(true)) << "its window cannot be opened on a page yet";
  EXPECT_FALSE(gold.To());
  Build("DailyPanel", "Probe");
  EXPECT_TRUE(gold.Available());
  EXPECT_TRUE(gold.To());
  EXPECT_EQ(Noted() + Told(), "page 2");
}

TEST_F(GetWays, ToTheClubNeedOne) {
  const HyperlinkObj dungeon(63), shop(29);
  Build("ClubFbPanel", "Probe");
  g_Hero.level = 99;
  EXPECT_FALSE(dungeon.Available(true));
  EXPECT_EQ(Told(), GameMessage("clubNoClub"));
  EXPECT_FALSE(shop.Available(true));
  EXPECT_EQ(Told(), "") << "its lock tells that";
  g_ClubMgr.clubid = 5;
  EXPECT_TRUE(dungeon.To());
  EXPECT_EQ(Noted(), "") << "no chapter is known";
  g_ClubMgr.chapter = 3;
  EXPECT_TRUE(dungeon.To());
  EXPECT_EQ(Noted(), "chapter 3");
}
