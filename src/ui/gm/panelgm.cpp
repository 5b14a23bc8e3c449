#include "ui/gm/panelgm.h"

#include <algorithm>

#include "battle/fightkind.h"
#include "battle/world.h"
#include "data/constanttemplate.h"
#include "data/gamemessage.h"
#include "data/template/playerupgradetemplate.h"
#include "data/template/sceneprefabtemplate.h"
#include "host/device.h"
#include "lib/command.h"
#include "logic/channel.h"
#include "logic/hero.h"
#include "logic/stages.h"
#include "logic/teamequipbag.h"
#include "logic/teams.h"
#include "network/msgchat.h"
#include "network/msggm.h"
#include "network/msgtrial.h"
#include "ui/lists.h"
#include "ui/main/panelmain.h"

namespace {

const Command kStage("/stage", [](const CommandLine& line) {
  std::optional<double> stage = line.words.size() > 1 ? line.getNumber(1) : std::nullopt;
  g_PanelGM.OnGMStage(stage ? static_cast<int>(std::clamp(*stage, 0.0, 1e9)) : g_Stages.currentStage);
});

const FightKind kReplay{.tellsStory = true, .isAnnounced = true};

void Close() { UIUtility::HidePanel("GMPanel"); }

/// The server takes these lines of the chat for commands.
void AddAwardItems(std::initializer_list<Id> items, int count) {
  for (Id item : items)
    g_MsgChat.SendWorldChat("/award " + std::to_string(item) + " " + std::to_string(count));
}

void UpLevel() {
  constexpr int kHighest = 300;
  constexpr std::int64_t kMost = 900'000, kForMore = 800'000;
  const auto* row = g_Hero.GetLevel() < kHighest ? Find<playerupgradetemplate>(g_Hero.GetLevel()) : nullptr;
  if (row && row->exp > 0) g_MsgGM.Query(4, row->exp > kMost ? kForMore : row->exp);
}

void LoadLastStage() {
  const std::vector<std::string> lines = DeveloperFiles::ReadLines("stageinfo.txt");
  std::optional<JsonValue> record = lines.empty() ? std::nullopt : ParseJson(lines[0]);
  if (!record || !record->is_object()) return;
  record->as_object()["isInTest"] = true;
  g_PanelMain.SetToggleValue(CPanelMain::BATTLE);
  StageManager.CreateStage(Json(*record), kReplay, g_Stages.currentStage);
  Close();
}

void TestNextScene() {
  static std::size_t next = 0;
  const auto& scenes = Rows<ScenePrefabTemplate>();
  if (scenes.empty()) return;
  const int scene = scenes[next++ % scenes.size()].entry;
  MessageBoxPanel::ShowMessage(std::to_string(scene));
  g_World.LoadLand(scene, [] {});
  Close();
}

void PrintAllProperty() {
  for (Id id : g_Teams.GetTeamByIndex(1))
    if (WarriorPtr hero = g_Hero.GetWarrior(id))
      log(hero->GetName() + "\n" + hero->GetMercenaryProperty().LogText());
  g_TeamEquipBag.PrintHeroProperty();
}

bool IsLoadTest() {
  return ConstantTemplate.SERVER_TEST_OPEN && ConstantTemplate.SERVER_TEST_OPEN_SEND_TIMES > 1;
}

void SwitchLoadTest() {
  auto& isOn = ConstantTemplate.SERVER_TEST_OPEN;
  isOn = !isOn;
  ConstantTemplate.SERVER_TEST_OPEN_SEND_TIMES = isOn ? ConstantTemplate.SERVER_TEST_OPEN_GM_SEND_TIMES : 1;
}

std::string OnOff(bool on) { return GameMessage(on ? "OPEN" : "CLOSE"); }

struct GMCommand {
  std::string (*label)();
  void (*run)();
};

const GMCommand kCommands[] = {
    {[] { return GameMessage("GM_Gold"); }, [] { AddAwardItems({1}, 10'000'000); }},
    {[] { return GameMessage("GM_Diamonds"); }, [] { AddAwardItems({2}, 10'000); }},
    {[] { return GameMessage("GM_LevelUp"); }, UpLevel},
    {[] { return GameMessage("GM_Gems", 1); },
     [] {
       AddAwardItems({18101, 18201, 18301, 18401}, 1);
     }},
    {[] { return GameMessage("GM_Gems", 5); },
     [] {
       AddAwardItems({18105, 18205, 18305, 18405}, 1);
     }},
    {[] { return GameMessage("GM_Stage", ""); }, [] { g_PanelGM.OnGMStage(1); }},
    {[] { return GameMessage("GM_Stage", 2); }, [] { g_PanelGM.OnGMStage(2); }},
    {[] { return GameMessage("GM_LastStage"); }, LoadLastStage},
    {[] { return GameMessage("GM_Scene"); }, TestNextScene},
    {[] { return GameMessage("GM_BossStart"); }, [] { g_MsgChat.SendWorldChat("/worldboss start"); }},
    {[] { return GameMessage("GM_BossStop"); }, [] { g_MsgChat.SendWorldChat("/worldboss stop"), Close(); }},
    {[] { return GameMessage("GM_Property"); }, PrintAllProperty},
    {[] { return GameMessage("GM_HeroPack"); },
     [] {
       AddAwardItems({2001, 10002, 1011, 1012, 1013}, 1000);
     }},
    {[] { return GameMessage("GM_LoadTest", OnOff(IsLoadTest())); }, SwitchLoadTest},
    {[] { return GameMessage("GM_STAGE_DEBUG") + OnOff(ConstantTemplate.isDebug); },
     [] { ConstantTemplate.isDebug = !ConstantTemplate.isDebug; }},
    {[] { return GameMessage(ConstantTemplate.SaveBattleLog ? "GM_SavesFights" : "GM_SavesNoFights"); },
     [] { ConstantTemplate.SaveBattleLog = !ConstantTemplate.SaveBattleLog; }},
    {[] { return GameMessage("GM_Test"); }, [] { g_MsgTrial.RequestTrialOpen(60001); }},
};

}  // namespace

void CPanelGM::OnOpen(Ref) {
  if (!IsDeveloper()) Close();
}

void CPanelGM::Draw() {
  m_wnd["LabelDesc"]->text = "UserID=" + std::to_string(g_Hero.GetID());
  Fill(m_wnd[0], std::views::iota(0, int(std::size(kCommands))), [](Ref button, int command) {
    button->name = "Button" + std::to_string(command + 1);
    button[0]->text = kCommands[command].label();
  });
}

void CPanelGM::OnClickCommand() {
  if (auto command = Tapped<int>()) kCommands[*command].run();
  if (m_wnd) Draw();
}

bool CPanelGM::CheckChat(std::string_view line) { return IsDeveloper() && CommandProcess(line); }

void CPanelGM::OnGMStage(int stage) {
  g_PanelMain.SetToggleValue(CPanelMain::BATTLE);
  StageManager.ClearStage();
  g_Stages.currentStage = stage;
  Close();
  g_MsgGM.EnterStage(stage).Else([](const Json& refusal) {
    if (refusal || !StageManager) StageManager.EnterGuaJiStage();
  });
}
