#include "logic/switches.h"
#include "ui/charge/charge.h"

#include "data/constanttemplate.h"
#include "data/gamemessage.h"
#include "data/template.h"
#include "gametest.h"
#include "host/panels.h"
#include "host/scripthelp.h"
#include "logic/channel.h"
#include "logic/hero.h"
#include "network/msglogin.h"

using ScriptHelp::recorded, ScriptHelp::SetConfig;

namespace {

struct Charging : testing::Test {
  void SetUp() override {
    SetConfig("ConfigChannelType", "YJ");
    SetConfig("ConfigGameType", "QORM_2");
    SetConfig("GetCurrentServerText", R"({"areaName":"一区","name":"风 & 火"})");
    SetConfig("chargeConfigParam", "a=1&b=2");
    SetConfig("BundleId", "game.heroes");
    g_Hero.uid = 120000001;
    g_Hero.idservice = 12;
    g_Hero.name = "小明";
    g_MsgLogin.tempAcc = "YJ_open_me&role_id=7";
    GetLogoPath("YJ");
  }
  static void Page(const std::string& address) {
    SetConfig("GetGameConfigText", Dump({{"webChargeUrl", address}}));
  }
  /// What the host was asked for since the last look.
  static std::string Asked() {
    std::string all;
    for (auto& call : recorded) {
      all += call.name;
      for (const std::string& argument : call.arguments) all += " " + argument;
      all += ";";
    }
    recorded.clear();
    return all;
  }
};

}  // namespace

TEST_F(Charging, TheWebPageKnowsThePlayer) {
  ScriptHelp::SetDeviceTime(1767225600);
  // Whatever stands in a name stays in its own value.
  const std::string query =
      "appid=1002&openid=me%26role_id%3D7&area_name=%E4%B8%80%E5%8C%BA&server_name=%E9%A3%8E%20%26%20%E7%81%"
      "AB&server_id=12"
      "&role_id=120000001&nickname=%E5%B0%8F%E6%98%8E&attach=a%3D1%26b%3D2&package=game.heroes&timestamp="
      "1767225600";
  for (auto [address, opened] :
       {std::pair{"https://pay.example/top", "https://pay.example/top?" + query},
        {"http://pay.example/top?from=game", "http://pay.example/top?" + query + "&from=game"}}) {
    Page(address);
    GLOpenCharge(25);
    EXPECT_EQ(Asked(), "OpenUrl " + opened + ";") << "the player must not pay a second time in the game";
  }
  for (auto& line : ScriptHelp::logLines) EXPECT_EQ(line.text.find("pay.example"), line.text.npos);
}

TEST_F(Charging, WithoutThePageTheGameSells) {
  auto buys = [&](const char* why) {
    GLOpenCharge(25);
    EXPECT_EQ(Asked(), "Charge 25 钻石;") << why;
  };
  for (const char* address : {"", "itpayex://top", "iapppay:top", "file:///etc/passwd"})
    Page(address), buys(address);
  Page("https://pay.example/top");
  g_Switches.rankSwitch = true;
  EXPECT_FALSE(CheckVIPC());
  buys("the server has switched the page off");
  g_Switches.rankSwitch = false;
  SetConfig("GetCurrentServerText", "{\"areaName\":");
  buys("nobody could tell the page where the player plays");
}

TEST_F(Charging, SomeChannelsAskFirstAndSomeSellNothing) {
  Page("");
  SetConfig("YJChannelName", "TENCENT");
  for (auto [answer, asked] :
       {std::pair{MessageBoxResultTypes::No, ""}, {MessageBoxResultTypes::Yes, "Charge 25 钻石;"}}) {
    GLOpenCharge(25);
    EXPECT_EQ(MessageBoxPanel::dialogs.back().text, GameMessage("ChargeOpenConfirm", 12500));
    MessageBoxPanel::Answer(answer);
    EXPECT_EQ(Asked(), asked);
  }
  EXPECT_FALSE(GLIsNoCharge());
  EXPECT_NE(GetLogoPath("Normal"), "");
  EXPECT_TRUE(GLIsNoCharge());
  EXPECT_EQ(MessageBoxPanel::unseen.back(), GetErrorString(30001));
  EXPECT_EQ(GetLogoPath("ITUNES_"), "");
}

TEST_F(Charging, ChannelsAreToldApart) {
  struct {
    const char *type, *name, *platform, *flag;
    bool confirms, desktop, reviewed;
  } cases[] = {
      {"YJ", "TENCENT", "", "", true, false, false},
      {"Normal", "TENCENT", "", "", false, true, false},
      {"Normal", "", "WindowsEditor", "2", false, true, false},
      {"NormalTest", "", "WindowsEditor", "2", false, false, false},
      {"Normal", "", "Android", "", false, false, false},
      {"HAIMA", "", "", "2", false, false, false},
      {"ITUNES", "", "", "2", false, false, true},
      {"ITUNES", "", "", "1", false, false, false},
      {"ITUNES", "", "", "", false, false, false},
      {"MY_PARTNER_9", "", "", "2", false, false, false},
  };
  SetConfig("Developer", "true");
  for (auto& c : cases) {
    SetConfig("ConfigChannelType", c.type);
    SetConfig("YJChannelName", c.name);
    SetConfig("APlatform", c.platform);
    SetConfig("itunesFlag", c.flag);
    EXPECT_EQ(IsNeedChargeComfirmTeam(), c.confirms) << c.type;
    EXPECT_EQ(IsWindowsNormal(), c.desktop) << c.type;
    EXPECT_EQ(IsDeveloper(), c.desktop) << c.type;
    EXPECT_EQ(IsCheckServer(), c.reviewed) << c.type;
  }
}
