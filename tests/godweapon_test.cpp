#include "data/warriortables.h"
#include "gametest.h"
#include "host/calls.h"
#include "host/play.h"
#include "host/scene.h"
#include "host/scripthelp.h"
#include "lib/file.h"
#include "network/msgwarrior.h"

TEST(GodWeapon, ShowsOnWhoIsFightingAlready) {
  Play play;
  ASSERT_EQ(play.Run(assetFolder + "/demo.play"), "");
  Calls::Run("EnterGame()");
  auto pass = [&](double seconds) {
    for (; seconds > 0; seconds -= 0.05) ScriptHelp::Step(0.05), play.Settle();
  };
  pass(3);
  Ref room = Scene::Find("guajiRoom");
  ASSERT_TRUE(FindChild(room, "weapon01"));
  EXPECT_FALSE(FindChild(room, "weaponEffect01"));

  constexpr Id kHero = 250450001;
  g_MsgWarrior.CreateActiveMsg(kHero);
  pass(0.5);
  EXPECT_EQ(FindChild(room, "weaponEffect01")->texture, Template::GetGodWeaponEffect(kHero, 0));
}
