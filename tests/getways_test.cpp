// The ways to get something: closed until the player may go there, and until somebody has built what is
// there.
#include <regex>

#include "data/constanttemplate.h"
#include "data/gamemessage.h"
#include "gametest.h"
#include "host/panels.h"
#include "host/scripthelp.h"
#include "logic/clubmgr.h"
#include "logic/session.h"
#include "logic/hero.h"
#include "ui/hyperlink/hyperlinkobj.h"
#include "ui/main/destinations.h"

namespace {

struct GetWays : GameTest {
  void SetUp() override {
    ClearLoginData();
    MessageBoxPanel::unseen.clear();
  }
  void TearDown() override { UIUtility::CloseAllPanels(); }
  static std::string Told() {
    const std::string text = MessageBoxPanel::unseen.empty() ? "" : MessageBoxPanel::unseen.back();
    MessageBoxPanel::unseen.clear();
    return text;
  }
};

}  // namespace

TEST_F(GetWays, OpenWithTheLevelAndTheWindow) {
  const HyperlinkObj gold(17);  // a daily stage
  g_Hero.level = 17;
  EXPECT_FALSE(gold.Available(true));
  EXPECT_EQ(Told(), GameMessage("ActivityLevelLimit", 18));
  g_Hero.level = 18;
  EXPECT_TRUE(gold.Available(true));

  g_Hero.level = ConstantTemplate.WorldBattle;
  const HyperlinkObj gone(35);
  OpenWindow("WorldBattlePanel");
  EXPECT_FALSE(gone.Available(true)) << "there is only a title";
  EXPECT_FALSE(gone.To());

  const HyperlinkObj vip(45), stage(10306);
  EXPECT_TRUE(vip.To());
  EXPECT_TRUE(UIUtility::IsPanelShowing("VipPanel"));
  EXPECT_EQ(Told(), "");
  EXPECT_TRUE(stage.To());
  EXPECT_EQ(Told(), GameMessage("HyperlinkQualityUp"));
}

TEST_F(GetWays, ToTheClubNeedOne) {
  g_Hero.level = 99;
  EXPECT_FALSE(HyperlinkObj(63).Available(true));
  EXPECT_EQ(Told(), GameMessage("clubNoClub"));
  EXPECT_FALSE(HyperlinkObj(29).Available(true));
  EXPECT_EQ(Told(), "") << "its lock tells that";
  EXPECT_FALSE(IsWayFree("Link56"));
  g_ClubMgr.me.clubid = 5;
  EXPECT_TRUE(IsWayFree("Link56"));
}

/// A tap that leads nowhere shows in no other test unless it is played.
TEST_F(GetWays, OfAllLayoutsExist) {
  const std::regex way(R"re((?:GoTo|OnHyperLink)\("(\w*)")re");
  for (const std::string& name : Layouts::Names()) {
    auto check = [&](auto& self, Ref object) -> void {
      if (std::smatch found; std::regex_search(object->call, found, way))
        EXPECT_TRUE(Destination::Find(found[1].str())) << name << ": " << object->call;
      if (object->row) self(self, object->row);
      for (Ref child : object->children) self(self, child);
    };
    check(check, Layouts::Find(name));
  }
}
