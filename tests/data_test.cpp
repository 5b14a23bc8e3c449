#include "data/template.h"

#include <fstream>

#include "gametest.h"
#include "lib/clock.h"
#include "lib/format.h"
#include "lib/letters.h"
#include "lib/text.h"
#include "network/message.h"

/// A table of its own for these tests.
struct FruitTemplate {
  int entry;
  std::string name;
  std::optional<int> price;
  Items prize;
  int kind, size;
};
template <>
Table<FruitTemplate> g_Table<FruitTemplate>{};

namespace {

std::string LoadFruits(const std::string& text) {
  const TemporaryFolder folder;
  std::ofstream(folder.path + "/fruittemplate.json") << text;
  std::string errors = TableFile::LoadAll(folder.path), ours;
  for (const std::string& line : Split(errors, "\n"))
    if (line.find("fruittemplate") != line.npos) ours += line.substr(line.find(": ") + 2) + ";";
  return ours;
}

}  // namespace

TEST(Table, IsReadByTheNamesOfItsColumns) {
  EXPECT_EQ(LoadFruits(R"({"columns":["name","entry","price","prize","kind","size"],"rows":[
      ["苹果",7,null,[[2,100],[1,5,3]],1,2],
      ["梨","8",3,{},1,3],
      ["桃",9,4,[],2,3]]})"),
            "");
  EXPECT_EQ(Find<FruitTemplate>(8)->name, "梨");
  EXPECT_EQ(Find<FruitTemplate>(7)->price, std::nullopt);
  EXPECT_EQ(Find<FruitTemplate>(7)->prize, (Items{{2, 100, 0}, {1, 5, 3}}));
  EXPECT_EQ(Find<FruitTemplate>(10), nullptr);
  EXPECT_EQ(RowAt<FruitTemplate>(3)->entry, 9);
  EXPECT_EQ((FindBy<&FruitTemplate::kind, &FruitTemplate::size>(1, 3)->entry), 8);
  EXPECT_EQ(FindAll<&FruitTemplate::kind>(1).size(), 2u);

  // A row that is put later is found by the indexes too.
  JsonValue row = {{"entry", 8}, {"kind", 5}};
  EXPECT_EQ(g_Table<FruitTemplate>.Put(row), "");
  EXPECT_EQ(Rows<FruitTemplate>().size(), 3u);
  EXPECT_EQ(FindAll<&FruitTemplate::kind>(1).size(), 1u);
}

TEST(Table, NamesWhatDoesNotFit) {
  EXPECT_EQ(LoadFruits(R"({"columns":["entry","name","price","prize","kind","size"],"rows":[
      [1,"a",1,[],1,2],
      ["one","a",1,[],1,2],
      [3,"a",1,[],1],
      [4,"a",1,[["abc",1]],1,2],
      [5,"a",1,[25114,1],1,2],
      [6,"a",1.5,[],1,1e30]]})"),
            "row 2, column entry: \"one\" does not fit;row 3 has 5 cells, not 6;"
            "row 4, column prize: [[\"abc\",1]] does not fit;row 5, column prize: [25114,1] does not fit;"
            "row 6, column price: 1.5 does not fit;row 6, column size: 1e+30 does not fit;");
  EXPECT_EQ(LoadFruits(R"({"columns":["entry","nome"],"rows":[]})"),
            "column nome is unknown;column name is missing;column price is missing;column prize is missing;"
            "column kind is missing;column size is missing;");
}

TEST(Json, ReadsWhatServersSend) {
  struct Mail {
    Id id;
    int state;
    std::optional<bool> taken;
    std::map<int, std::string> lines;
    std::vector<int> counts;
  };
  JsonValue reply = *ParseJson(
      R"({"id":"1234567890123456789","state":1e300,"taken":0,"lines":["a","b"],"counts":{"1":5,"3":"6","x":{}}})");
  Mail mail = Json(reply).As<Mail>();
  EXPECT_EQ(mail.id, 1234567890123456789);
  EXPECT_EQ(mail.state, kMostWhole);
  EXPECT_EQ(mail.taken, false);
  EXPECT_EQ(mail.lines, (std::map<int, std::string>{{1, "a"}, {2, "b"}}));
  EXPECT_EQ(mail.counts, (std::vector{5, 6}));

  JsonValue change = *ParseJson(R"({"state":"nothing","counts":[7]})");
  Merge(mail, change);
  EXPECT_EQ(mail.state, kMostWhole) << "a value that is no number leaves the old one";
  EXPECT_EQ(mail.counts, std::vector{7});

  EXPECT_EQ(Dump(*ParseJson("{\"name\":\"小明\xE5\xB0\"}")), R"({"name":"小明"})") << "cut inside a letter";
  EXPECT_FALSE(ParseJson(std::string(100'000, '[')));
  EXPECT_EQ(Dump(*ParseJson(R"({"b":2.50,"a":[],"c":25e0,"d":"\u5c0f"})")),
            R"({"b":2.5,"a":{},"c":25,"d":"小"})");
}

TEST(Json, NoTwoNumbersOverflowTogether) {
  struct Hoard {
    int level;
    Id id;
    double time;
    Items items;
  };
  for (const char* huge :
       {"9223372036854775807", "18446744073709551615", "1e300", "\"9223372036854775807\""}) {
    const std::string text = Format(R"({"level":{0},"id":{0},"time":{0},"items":[[1,{0}]]})", huge);
    const JsonValue message = *ParseJson(text);
    const Hoard hoard = Json(message).As<Hoard>();
    EXPECT_EQ(hoard.level, kMostWhole) << huge;
    EXPECT_GE(hoard.id, Id(kMostNumber)) << huge;
    EXPECT_LE(hoard.id, INT64_MAX / 2) << huge;
    EXPECT_LE(Json(message)["id"].Int(), INT64_MAX / 2) << huge;
    EXPECT_EQ(hoard.time, kMostNumber) << huge;
    EXPECT_EQ(hoard.items, (Items{{1, Id(kMostNumber), 0}})) << huge;
  }
}

TEST(Json, OurOwnFilesFitWhole) {
  struct Row {
    std::vector<Id> ids;
    std::pair<int, double> bonus;
    std::map<int, std::vector<Id>> looks;
    Items price;
  };
  struct {
    const char* cell;
    bool fits;
  } cases[] = {
      {R"({"ids": ["7", 1]})", true},
      {R"({"ids": ["abc", 1]})", false},
      {R"({"ids": [1.5]})", false},
      {R"({"bonus": [5, 0.5]})", true},
      {R"({"bonus": [5, 0.5, 1]})", false},
      {R"({"bonus": [5]})", false},
      {R"({"looks": {"0": [1], "1": [2]}})", true},
      {R"({"looks": {"0": [1], "x": [2]}})", false},
      {R"({"looks": {"0": [1], "1": [[]]}})", false},
      {R"({"price": [[2, 100]]})", true},
      {R"({"price": [[2]]})", false},
      {R"({"price": {"2": 1e30}})", false},
  };
  for (auto& [cell, fits] : cases) {
    const JsonValue cells = *ParseJson(cell);
    Row row;
    bool all = true;
    for (const Member& column : MembersOf<Row>())
      if (Json value = Json(cells)[column.name]) all = column.ReadAll(value, &row);
    EXPECT_EQ(all, fits) << cell;
  }
}

TEST(Json, ReadsChainsOfAnyLength) {
  std::string text;
  for (int i = 0; i < 20'000; ++i) text += R"({"n":)" + std::to_string(i) + R"(,"text":"}\"{","next" : )";
  text += "{}";
  for (int i = 0; i < 20'000; ++i) text += R"(,"next":7,"after":[{"next":{}}]})";
  auto chain = ParseChain(text, "next");
  ASSERT_TRUE(chain);
  ASSERT_EQ(chain->size(), 20'001u);
  EXPECT_EQ(Dump(chain->at(19'999)), R"({"n":19999,"text":"}\"{","next":7,"after":[{"next":{}}]})");
  EXPECT_EQ(Dump(chain->back()), "{}");

  EXPECT_FALSE(ParseChain(R"({"next":{"a":)" + std::string(100'000, '['), "next"));
  for (const char* broken :
       {"", "{", R"({"next":{"a":1})", R"({"next":{"a":1]})", R"({"next")", R"({"next":{"a)"})
    EXPECT_FALSE(ParseChain(broken, "next")) << broken;
}

TEST(Json, CopiesOutliveTheirMessage) {
  auto take = [] {
    boost::json::monotonic_resource memory;
    JsonValue message = *ParseJson(R"({"record":["a text that takes memory of its own"]})", nullptr, &memory);
    return Json(message)["record"].Copy();
  };
  const JsonValue kept = take();
  EXPECT_EQ(Json(kept)[0].Text(), "a text that takes memory of its own");
}

TEST(Json, SecretsAreMaskedAtAnyDepth) {
  JsonValue message = *ParseJson(R"({"account":"me","list":[{"bindtoken":{"a":1}}],"level":3})");
  EXPECT_EQ(Dump(WithoutSecrets(message)), R"({"account":"***","list":[{"bindtoken":"***"}],"level":3})");
}

TEST(Format, NeverFails) {
  struct {
    const char* text;
    std::vector<Value> values;
    const char* result;
  } cases[] = {
      {"角色[00FF00]%s级[-]开启", {30}, "角色[00FF00]30级[-]开启"},
      {"%d %d", {2.9, "-7"}, "2 -7"},
      {"%.1f%% %05d|%-3d|%+d", {12.34, 42, 5, 5}, "12.3% 00042|5  |+5"},
      {"%s", {10.0001}, "10.0001"},
      {"%s %s %n %", {"a"}, "a %s %n %"},
      {"%d", {"小明"}, "小明"},
      {"{1}:{0}:{7}:{", {1, 2}, "2:1:{7}:{"},
      {"%999999999d", {1}, "                                                               1"},
      {"%.2f", {1e300}, nullptr},
  };
  for (auto& [text, values, result] : cases) {
    std::string filled = FormatValues(text, values);
    if (result) {
      EXPECT_EQ(filled, result);
    }
  }
}

TEST(Text, Split) {
  EXPECT_EQ(Split("a;;b;", ";"), (std::vector<std::string>{"a", "b", ""}));
  EXPECT_EQ(Split("", ","), std::vector<std::string>{""});
  EXPECT_EQ(Getutfstrlen("小明a\xE4"), 4);
  EXPECT_EQ(WholeLetters("小\xE6\x98\"é\xC0\xAF😀\xF0\x9F"), "小\"é😀");
}

TEST(Clock, RunsWithRealTimeAndNeverBackwards) {
  ServerClock clock;
  clock.realTime = 10;
  clock.SetServerTime(500);
  clock.realTime = 12.5;
  EXPECT_EQ(clock.GetServerTime(), 502.5);
  clock.realTime = 9;
  EXPECT_EQ(clock.GetServerTime(), 500);
  for (double none : {0.0, -1.0, 1e11}) clock.SetServerTime(none);
  EXPECT_EQ(clock.GetServerTime(), 500);
  auto [d, h, m, s] = SecondToTime(90061.9);
  EXPECT_EQ(std::tuple(d, h, m, s), std::tuple(1, 1, 1, 1));
  EXPECT_EQ(SecondToTime(90061, false).h, 25);
  EXPECT_EQ(SecondToTime((30 + 0.7) - 0.7 - 1e-9).s, 30);
}
