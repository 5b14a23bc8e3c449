// What the player waits for: the start, messages, frames.
#include <SDL.h>
#include <benchmark/benchmark.h>

#include <filesystem>
#include <fstream>

#include "battle/stagemanager.h"
#include "data/template.h"
#include "data/template/equiptemplate.h"
#include "data/template/warriorcardtemplate.h"
#include "host/client.h"
#include "host/panels.h"
#include "host/scripthelp.h"
#include "lib/file.h"
#include "lib/format.h"
#include "logic/promptmgr.h"
#include "network/request.h"
#include "view/painter.h"

namespace {

/// The assets, but each table's rows are repeated under new keys until there are 5,000.
std::string LargeAssets(const std::string& shipped) {
  namespace fs = std::filesystem;
  fs::path folder = fs::temp_directory_path() / "client_bench";
  fs::remove_all(folder);
  fs::create_directories(folder / "tables");
  for (auto& entry : fs::directory_iterator(shipped))
    if (entry.path().filename() != "tables")
      fs::create_symlink(entry.path(), folder / entry.path().filename());
  fs::copy(shipped + "/tables", folder / "tables");
  for (TableFile* table : TableFile::All()) {
    std::string name = "/tables/" + table->name + ".json";
    JsonValue file = *ParseJson(*ReadFile(shipped + name));
    boost::json::array &rows = file.at("rows").as_array(), large;
    for (std::size_t i = 0; i < 5000 && !rows.empty(); ++i) {
      large.push_back(rows[i % rows.size()]);
      if (JsonValue& key = large.back().at(0); key.is_int64()) key = i;
    }
    rows = std::move(large);
    std::ofstream(folder.string() + name) << boost::json::serialize(file);
  }
  return folder.string();
}

void StartWithLargeTables(benchmark::State& state) {
  const std::string shipped = assetFolder;
  assetFolder = LargeAssets(shipped);
  for (auto _ : state)
    if (std::string errors = Start(); !errors.empty()) return state.SkipWithError(errors.c_str());
  std::size_t rows = 0;
  for (TableFile* table : TableFile::All()) rows += table->Size();
  state.counters["rows"] = static_cast<double>(rows);
  assetFolder = shipped;
}
BENCHMARK(StartWithLargeTables)->Unit(benchmark::kMillisecond)->UseRealTime();

void Dispatch(benchmark::State& state, const std::string& message) {
  Start();
  for (auto _ : state) {
    ProcessTcpJsonMsg(message);
    Request::ForgetAll();  // what the client asks then is answered by nobody
  }
  state.SetBytesProcessed(state.iterations() * message.size());
}

/// What a login brings: the session, the player's numbers, his quests.
std::string LoginReply() {
  std::string guides = "0", counters = R"("day":1)";
  for (int i = 1; i < 400; ++i) guides += "," + std::to_string(i);
  for (int i = 1; i < 400; ++i) counters += Format(R"(,"counter%d":%d)", i, i * 37);
  return R"({"MsgType":1,"Action":1,"userinfo":{"user_id":120000001,"nickname":"小明","token":"S1","servertime":500,
"idservice":12,"profession":1,"guide":[)" +
         guides + R"(],"ip":"127.0.0.1","port":"9000"},"othermsg":{"MsgType":105,"Action":1,
"viplv":"3","level":40,"diamond":"150","gold":123456,"othermsg":{"MsgType":105,"Action":5,"data":{)" +
         counters + "}}}}";
}

/// Rounds of hits, as a server records a fight.
std::string FightReply() {
  std::string text = R"({"MsgType":3,"Action":2,"record":[)";
  for (int round = 1; text.size() < 200'000; ++round)
    text += Format(
        R"({"round":%d,"slot":%d,"skill":%d,"hits":[{"slot":%d,"damage":%d,"crit":1},{"slot":%d,"damage":%d}]},)",
        round, round % 12, 10000 + round, 12 - round % 12, round * 97, 11 - round % 11, round * 41);
  text.back() = ']';
  return text + "}";
}

BENCHMARK_CAPTURE(Dispatch, LoginReply, LoginReply());
BENCHMARK_CAPTURE(Dispatch, FightReply, FightReply());

void FrameWithTenWindows(benchmark::State& state) {
  Start();
  const JsonValue plain = *ParseJson(R"({"controls": [{"label": "Text"}]})");
  auto names = Layouts::Names();
  for (std::size_t next = 0; UIUtility::OpenPanels().size() < 10; ++next) {
    // Some close themselves when they have nothing to show; copies of a plain one take their place.
    if (next >= names.size()) Layouts::Put(names.emplace_back("Copy" + std::to_string(next)), plain);
    UIUtility::ShowPanel(names[next]);
  }
  for (auto _ : state) ScriptHelp::Step(1 / 60.0);
}
BENCHMARK(FrameWithTenWindows);

/// Twelve heroes, each with a skill that hits three.
std::string ArenaFight() {
  std::string team, turns;
  for (int slot = 1; slot <= 12; ++slot) {
    const int first = slot <= 6 ? 7 : 1;
    team += Format(R"("%d":{"id":%d,"HP":9000},)", slot, (25'004 + slot * 10) * 10'000);
    turns += Format(R"("%d":[{"Main":{"%d":{"Skill":%d}},"Target":[[{"Pos":%d,"HP":-100},)", slot, slot,
                    250'002 + slot * 100, first);
    turns += Format(R"({"Pos":%d,"HP":-100},{"Pos":%d,"HP":-100}]]}],)", first + 1, first + 2);
  }
  team.pop_back(), turns.pop_back();
  return R"({"MsgType":120,"Action":8,"Info":{"Team":{)" + team + R"(},"Fight":{"1":{)" + turns + "}}}}";
}

/// Played and drawn, from the way in to the last blow, again and again.
void FrameOfFight(benchmark::State& state) {
  Start();
  const std::string fight = ArenaFight();
  SDL_Surface* screen = SDL_CreateRGBSurfaceWithFormat(0, 720, 1280, 32, SDL_PIXELFORMAT_ARGB8888);
  SDL_Renderer* renderer = SDL_CreateSoftwareRenderer(screen);
  View::Stage stage;
  View::Painter painter(renderer);
  for (auto _ : state) {
    if (!StageManager || StageManager.Cur().stageOver) ProcessTcpJsonMsg(fight);
    ScriptHelp::Step(1 / 60.0);
    stage.Update(1 / 60.0);
    painter.Draw(stage, screen->w, screen->h);
  }
}
BENCHMARK(FrameOfFight)->Unit(benchmark::kMillisecond)->Iterations(2000);

/// A player who has much and can improve nothing: 1,000 heroes and pieces, 300 mechs. His tabs are open.
void StartGrown() {
  Start();
  std::string heroes, pieces, mechs;
  auto& cards = Rows<WarriorCardTemplate>();
  for (std::size_t i = 1; i <= 1000; ++i) {
    heroes += Format(R"({"entry":%d,"level":100},)", cards[i % cards.size()].entry * 10'000 + i);
    pieces += Format(R"({"id":%d,"type":%d,"baseattr":[5,1]},)", i, 51021 + i % 5);
  }
  for (const EquipTemplate& row : Rows<EquipTemplate>())
    pieces += Format(R"({"id":%d,"type":%d,"iswear":1,"baseattr":[5,1000000]},)", row.entry, row.entry);
  for (int i = 1; i <= 300; ++i)
    mechs += Format(R"({"entry":%d,"cimelia":%d,"enhanceLv":3},)", i, 1001 + i % 20);
  heroes.pop_back(), pieces.pop_back(), mechs.pop_back();
  ProcessTcpJsonMsg(LoginReply());
  ProcessTcpJsonMsg(R"({"MsgType":105,"Action":1,"level":120})");
  ProcessTcpJsonMsg(R"({"MsgType":107,"Action":1,"WarriorInfo":[)" + heroes + "]}");
  ProcessTcpJsonMsg(R"({"MsgType":107,"Action":73,"AllTreasure":[)" + mechs + "]}");
  ProcessTcpJsonMsg(R"({"MsgType":134,"Action":9,"TeamEquipInfo":[)" + pieces + "]}");
  for (const char* name :
       {"MainPanel", "MainCityPanel", "EquipPanel", "HousePanel", "HeroPanel", "GuaJiPanel"})
    UIUtility::ShowPanel(name);
}

void RedDots(benchmark::State& state) {
  StartGrown();
  for (auto _ : state) PromptMgr::ShowAll();
}
BENCHMARK(RedDots)->Unit(benchmark::kMicrosecond);

/// Fifty changes in a frame, with ten windows in view.
void MessagesWithTenWindows(benchmark::State& state) {
  StartGrown();
  for (const char* name : {"BagPanel", "MechListPanel", "HeroClassifyPanel", "VipPanel"})
    UIUtility::ShowPanel(name);
  int gold = 0;
  for (auto _ : state) {
    for (int i = 0; i < 50; ++i)
      ScriptHelp::Receive(Format(R"({"MsgType":105,"Action":1,"gold":%d})", ++gold));
    ScriptHelp::DeliverMessages();
  }
  state.counters["windows"] = double(UIUtility::OpenPanels().size());
}
BENCHMARK(MessagesWithTenWindows)->Unit(benchmark::kMillisecond);

void ThousandLabels(benchmark::State& state) {
  Start();
  std::vector<Ref> labels(1000);
  for (Ref& label : labels) label = NewObject("label");
  std::size_t number = 0;
  for (auto _ : state)
    for (Ref& label : labels) label->text = std::to_string(++number);
}
BENCHMARK(ThousandLabels);

}  // namespace
