// What windows share: lists, grids, cards, countdowns and models.
#include "battle/gameunits/unitcreator.h"
#include "battle/gameunits/unitkinds.h"
#include "data/gamemessage.h"
#include "data/template/fashiontemplate.h"
#include "data/template/runetemplate.h"
#include "data/template/wingtemplate.h"
#include "data/warriortables.h"
#include "gametest.h"
#include "host/panels.h"
#include "host/scripthelp.h"
#include "lib/clock.h"
#include "logic/hero.h"
#include "logic/item/teamequip.h"
#include "logic/returningpoints.h"
#include "logic/treasuremgr.h"
#include "ui/countdown.h"
#include "ui/itemcard.h"
#include "ui/lists.h"
#include "ui/models.h"
#include "ui/playercard.h"

namespace {

struct Wing {
  Id id;
  int star;
};

struct Shared : testing::Test {
  void SetUp() override {
    JsonValue layout = *ParseJson(R"({"controls": [
      {"list": "Wings", "at": 0, "visible": 3, "row": {"controls": [
        {"sprite": "Selected"}, {"label": "Id", "at": 0}, {"button": "BtnWear", "at": 1}]}},
      {"label": "EmptyWings", "at": 1},
      {"grid": "Prizes", "at": 2, "row": {"part": "ItemCard"}},
      {"toggle": "Tab", "at": 3, "group": "tabs"},
      {"label": "Time", "at": 4}, {"button": "Fight", "at": 5}, {"scenebox": "Hero", "at": 6}]})");
    EXPECT_EQ(Layouts::Put("SharedPanel", layout), "");
    UIUtility::ShowPanel("SharedPanel");
    wnd = UIUtility::GetPanelSceneObject("SharedPanel");
  }
  void TearDown() override {
    UIUtility::HidePanel("SharedPanel");
    ScriptHelp::LastCtrl = {};
  }

  void Show(const std::vector<Id>& ids) {
    std::vector<Wing> wings;
    for (Id id : ids) wings.push_back({id, 1});
    Fill(wnd[0], wings, [](Ref row, const Wing& wing) { row[0]->text = std::to_string(wing.id); });
  }
  /// The ids of the rows that show, the chosen one in brackets.
  std::string Shown() const {
    std::string ids;
    for (Ref row : wnd[0]->children)
      if (row->active)
        ids += FindChild(row, "Selected")->active ? "(" + row[0]->text + ")" : row[0]->text + " ";
    return ids;
  }

  Ref wnd;
};

}  // namespace

TEST_F(Shared, AListKeepsItsPlaceAndItsChoice) {
  Show({1, 2, 3, 4, 5, 6, 7, 8});
  EXPECT_EQ(Shown(), "1 2 3 4 ");
  ScrollTo(wnd[0], 3);
  EXPECT_EQ(Shown(), "4 5 6 7 ");
  ScriptHelp::LastCtrl = wnd[0]->children[1][1];
  ASSERT_TRUE(Tapped<Wing>());
  EXPECT_EQ(Tapped<Wing>()->id, 5);
  Choose(wnd[0]);
  EXPECT_EQ(Shown(), "4 (5)6 7 ");

  // A reply: in place, and the choice goes with its item.
  ScriptHelp::LastCtrl = {};
  Show({1, 2, 3, 4, 6, 5, 7, 8});
  EXPECT_EQ(Shown(), "4 6 (5)7 ");
  Show({1, 2, 3, 4, 6, 7, 8});
  EXPECT_EQ(Chosen<Wing>(wnd[0])->id, 7) << "the one in its place";
  Show({1, 2});
  EXPECT_EQ(Shown(), "1 (2)");
  Show({1, 2, 3, 4, 5, 6, 7, 8});
  ScrollTo(wnd[0], 100);
  EXPECT_EQ(Shown(), "6 7 8 ");

  ScriptHelp::LastCtrl = wnd[3];
  Show({1, 2, 3, 4, 5, 6, 7});
  EXPECT_EQ(Shown(), "1 (2)3 4 ") << "another tab begins at the top";
  EXPECT_FALSE(Tapped<Wing>());

  EXPECT_FALSE(wnd[1]->active);
  Show({});
  EXPECT_TRUE(wnd[1]->active);
  EXPECT_EQ(Shown(), "");
  EXPECT_FALSE(Chosen<Wing>(wnd[0]));
}

TEST_F(Shared, AStripShrinks) {
  auto shown = [&] {
    std::string counts;
    for (Ref card : wnd[2]->children)
      if (card->active) counts += card->name + ":" + card[7]->text + " ";
    return counts;
  };
  ItemCard::ShowItems(wnd[2],
                      {{2, 10, 0}, {2, 20, 23103147}, {2, 30, 0}, {2, 40, 0}, {2, 50, 0}, {2, 60, 0}});
  EXPECT_EQ(shown(), "1:10 2:20 3:30 4:40 5:50 6:60 ");
  EXPECT_EQ(ScriptHelp::recorded.back().arguments[0], "23103147");
  ItemCard::ShowItems(wnd[2], {{2, 7, 0}, {2, 8, 0}});
  EXPECT_EQ(shown(), "1:7 2:8 ");
  EXPECT_FALSE(FindChild(wnd[2], "item_ui_effect"));
}

TEST_F(Shared, ACountdownPassesMidnightAndAClockSetBack) {
  Time.SetServerTime(1'767'225'590);  // 23:59:50 UTC
  int over = 0;
  Countdown(wnd[4], 1'767'225'602, "LeftTime", TimeLeft::Hours, [&] { ++over; });
  EXPECT_EQ(wnd[4]->text, "00:00:12");
  auto at = [&](double now) {
    Time.SetServerTime(now);
    TickCountdowns(now);
    return wnd[4]->text;
  };
  EXPECT_EQ(at(1'767'225'600.5), "00:00:01");
  EXPECT_EQ(at(1'767'222'000), "01:00:02") << "set back by an hour";
  EXPECT_EQ(over, 0);
  EXPECT_EQ(at(1'767'225'999), "00:00:00");
  at(1'767'226'000);
  Countdown(wnd[4], 1'767'225'602, "LeftTime", TimeLeft::Hours, [&] { ++over; });
  EXPECT_EQ(over, 1) << "the same end comes once";

  Countdown(wnd[4], 1'767'226'010, "Time_MM_SS", TimeLeft::Minutes, wnd[5]);
  EXPECT_TRUE(wnd[4]->active && !wnd[5]->active);
  at(1'767'226'010);
  EXPECT_TRUE(!wnd[4]->active && wnd[5]->active);
}

TEST_F(Shared, ACountdownEndsWithWhatItsRowShowed) {
  Time.SetServerTime(1000);
  int over = 0;
  auto show = [&](std::vector<int> ends) {
    Fill(wnd[0], ends, [&](Ref row, int end) {
      if (end) Countdown(row[0], end, "Time_MM_SS", TimeLeft::Minutes, [&] { ++over; });
      else row[0]->text = "none";
    });
  };
  show({1100, 900});
  show({0, 900});
  TickCountdowns(1001);
  EXPECT_EQ(Shown(), "none 00:00 ");
  EXPECT_EQ(over, 1) << "what is over asks once, however often it is drawn";
}

TEST_F(Shared, TimesReadAsTheirTextsSay) {
  const double time = 2 * 86400 + 3 * 3600 + 4 * 60 + 5.9;
  EXPECT_EQ(TimeLeft::Days.Text(time, "Time_D_H_M_S"), "2天3小时04分05秒");
  EXPECT_EQ(TimeLeft::Hours.Text(time, "LeftTime"), "51:04:05");
  EXPECT_EQ(TimeLeft::HoursOfDay.Text(time, "LeftTime"), "03:04:05");
  EXPECT_EQ(TimeLeft::HoursOfDay.Text(time, "Time_H_MM"), "3小时04分");
  EXPECT_EQ(TimeLeft::Minutes.Text(4503, "Time_MM_SS"), "75:03");
  EXPECT_EQ(TimeLeft::MinutesOfHour.Text(4503, "Time_MM_SS"), "15:03");
  EXPECT_EQ(TimeLeft::Event.Text(31 * 86400, "ChargeActivityTime"), GameMessage("Forever"));
  EXPECT_EQ(TimeLeft::Event.Text(31 * 86400 - 1, "Time_D_H_M_S"), "30天23小时59分59秒");
  EXPECT_EQ(TimeAgo(59) + TimeAgo(60) + TimeAgo(86400 * 30 - 1) + TimeAgo(86400 * 30),
            "刚刚1分钟前29天前很久以前");
  EXPECT_EQ(TimeAgo(86400 * 7, kClubAgo), "一周前");
}

TEST_F(Shared, CardsTellWhatIsOwned) {
  Ref card = Instantiate(Layouts::Find("HeroCard"), wnd);
  auto shown = [&] {
    return card[ItemCard::Name]->text + "|" + card[ItemCard::Level]->text + "|" + card[ItemCard::Star]->text +
           "|" + card[ItemCard::Count]->text;
  };
  ItemCard::SetLocked(card, "20级开启");
  EXPECT_TRUE(card[ItemCard::Lock]->active);
  ItemCard::SetEmpty(card);
  EXPECT_TRUE(card[ItemCard::Add]->active && !card[ItemCard::Lock]->active);
  const WarriorCardTemplate& hero = *FindBy<&WarriorCardTemplate::classify>(1);
  ItemCard::SetHero(card, Warrior({.entry = hero.entry, .level = 30, .stars = 4}));
  EXPECT_EQ(shown(), hero.name + "|30|+4|");
  EXPECT_FALSE(card[ItemCard::Add]->active);

  const auto& rune = Rows<RuneTemplate>().front();
  ItemCard::SetData(card, rune.runeId);
  EXPECT_EQ(card[ItemCard::Count]->text, "") << "nobody has said how many";

  const auto& piece = Rows<EquipTemplate>().front();
  ItemCard::SetEquip(card, {.id = 1, .type = piece.entry, .iswear = 1});
  EXPECT_EQ(shown(), piece.name + "|" + GameMessage("PLAYER_INFO_LV", piece.lv) + "||");
  EXPECT_FALSE(card[ItemCard::ExtraFlag]->active) << "it is the worn one";
  for (int type : {0, 1}) {
    const TreasureTemplate& mech = *FindBy<&TreasureTemplate::type>(type);
    ItemCard::SetTreasure(card, {.entry = 1, .cimeliaId = mech.cimelia, .enhanceLv = 7, .counts = 3});
    EXPECT_EQ(shown(), mech.name + (type ? "|Lv.7||" : "|||3"));
  }

  Ref player = Instantiate(Layouts::Find("PlayerCard"), wnd);
  PlayerCard{.icon = 1, .name = "小明", .server = 3, .level = 9}.Show(player);
  EXPECT_EQ(player[PlayerCard::Name]->text, GLGetNameWithServer("小明", 3));
  EXPECT_EQ(player[PlayerCard::Level]->text + player[PlayerCard::Vip]->text, "Lv.9");
}

TEST_F(Shared, ModelsAreDressedAndVisible) {
  Ref box = wnd[6];
  auto load = [] {
    for (int i = 0; i < 5; ++i) ScriptHelp::Step(0.1);
  };
  auto partAt = [&](const char* bone) {
    Ref at = FindChild(box, bone);
    return at && !at->children.empty() ? at->children[0]->name : "";
  };
  const JsonValue avatar = {{"entry", 77}, {"avatarPath", "a"}};
  const JsonValue figure = {{"entry", 77}, {"avatarEntry", 77}, {"rightWeaponAvatarEntry", 78}};
  ASSERT_EQ(SetTemplateRow("avatartemplate", avatar) + SetTemplateRow("creaturetemplate", figure), "");
  ShowModel(box, PlayerLook{.icon = 1});
  ShowModel(box, *Find<CreatureTemplate>(77));
  EXPECT_FALSE(UIUtility::IsInputFree());
  load();
  EXPECT_TRUE(UIUtility::IsInputFree());
  ASSERT_EQ(box->children.size(), 1u);
  EXPECT_EQ(box->children[0]->scale, glm::vec3(1)) << "its row names none";
  EXPECT_EQ(partAt("weapon02"), "") << "a right weapon comes only with a left one";

  const FashionTemplate& dress = Rows<FashionTemplate>().front();
  ShowModel(box, PlayerLook{.icon = 2, .dress = dress.id, .wing = Rows<WingTemplate>().front().Wingid});
  load();
  EXPECT_EQ(box->children[0]->name, std::to_string(dress.avatarId[1]) + "(Clone)");
  EXPECT_EQ(partAt("weapon01"), std::to_string(dress.weaponId[1]) + "(Clone)");
  EXPECT_EQ(partAt("back_parts"), "wing");
}

TEST_F(Shared, AModelShowsByItsRowAndStaysOnItsCard) {
  Ref box = wnd[6];
  auto load = [] {
    for (int i = 0; i < 3; ++i) ScriptHelp::Step(0.1);
  };
  const JsonValue avatar = {{"entry", 79}, {"avatarPath", "a"}, {"guiAvatarScale", 2}};
  ASSERT_EQ(SetTemplateRow("avatartemplate", avatar), "");
  const Outfit outfit{.weapon = 78, .secondWeapon = 78, .weaponClip = "Shine"};
  ShowOnCard(box, 79, outfit);
  EXPECT_TRUE(UIUtility::IsInputFree());
  load();
  Ref model = box->avatars[0];
  EXPECT_EQ(model->scale.x, 2);
  for (const char* bone : {"weapon01", "weapon02"})
    EXPECT_EQ(FindChild(model, bone)->children[0]->animation, "Shine") << bone;
  ShowOnCard(box, 79, outfit);
  load();
  EXPECT_TRUE(model) << "the card was filled again with the same";
  ShowOnCard(box, 79);
  load();
  EXPECT_FALSE(model);
}

TEST_F(Shared, AModelInAWindowShowsOneEffectOfItsClipsAtATime) {
  Ref model = NewObject("model", wnd[6]);
  auto unit = UnitCreator::CreateWindowUnit(model, 79);
  auto effects = [&] { return std::ranges::count(model->children, "Effect", [](Ref o) { return o->tag; }); };
  ScriptHelp::Step(0.1);
  EXPECT_TRUE(model->children.empty()) << "nothing over its head";
  const std::string aura = "10120001";
  unit->CreateEffectEvt(aura), unit->CreateEffectEvt(aura);
  ScriptHelp::Step(0.1);
  unit->CreateEffectEvt(aura);
  ScriptHelp::Step(0.1);
  EXPECT_EQ(effects(), 1);
  unit->DestroyEffect();
  EXPECT_EQ(effects(), 0);
  unit->CreateEffectEvt("123");
  ScriptHelp::Step(0.1);
  unit->CreateEffectEvt(aura);
  ScriptHelp::Step(0.1);
  EXPECT_EQ(effects(), 1) << "one that can't be had keeps no place";
  Destroy(model);
  ScriptHelp::logLines.clear();
}

TEST_F(Shared, PointsComeBackAlsoForAPause) {
  ReturningPoints hearts{Timer(50)};
  int points = 3;
  auto returns = [&](double later, int most) {
    Time.realTime += later;
    return hearts.Return(points, most, 600) ? points : 0;
  };
  EXPECT_EQ(returns(49, 20), 0);
  EXPECT_EQ(returns(1 + 5 * 600 + 200, 20), 9) << "the computer has slept";
  EXPECT_EQ(returns(399, 20), 0);
  EXPECT_EQ(returns(1, 20), 10) << "what had begun counts on";
  EXPECT_EQ(returns(86400, 20), 20);
  EXPECT_EQ(returns(86400, 20), 0);
  EXPECT_EQ(returns(599, 30), 0) << "none has gathered while he could have no more";
  EXPECT_EQ(returns(1, 30), 21);
}
