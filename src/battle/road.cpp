#include "battle/road.h"

#include <algorithm>
#include <string_view>
#include <vector>

#include "data/constanttemplate.h"
#include "data/stagetables.h"
#include "host/panels.h"
#include "battle/guaji.h"
#include "logic/hero.h"
#include "ui/arena/panelarena.h"
#include "ui/battle/panelbattle.h"
#include "ui/guide/guidehelper.h"
#include "ui/pk/panelpk.h"
#include "ui/story/panelstorytalk.h"
#include "ui/window.h"

namespace {

constexpr int kFirstSceneTalk = 100;

using Names = std::vector<std::string_view>;

/// What a kind of stage does to the windows of the ordinary screen. After one without a row all come back.
struct Way {
  STAGE_TYPE::Type stage;
  Names comeBack;         ///< what the player had open of these he finds again; all other windows close
  Names shown;            ///< these he finds whether they were open or not
  void (*askAnew)() = nullptr;  ///< what the fight has changed
};

const Way kWays[] = {
    {STAGE_TYPE::DAILY, {"DailyPanel"}, {"MainCityPanel", "DailyPanel"}},
    {STAGE_TYPE::ARENA,
     {"AthleticsPanel"},
     {"MainCityPanel", "AthleticsPanel"},
     [] { g_ArenaPanel.Enter(); }},
    {STAGE_TYPE::WORLDBOSS, {"ChallengePanel", "WorldBossPanel"}},
    {STAGE_TYPE::PLUNDER, {"AthleticsPanel", "ResourceLootPanel", "ResourceInfoPanel"}},
    {STAGE_TYPE::EXPED, {"ChallengePanel", "ExpeditionPanel"}},
    {STAGE_TYPE::CLUB, {"ChallengePanel", "ClubPanel", "ClubFbPanel", "ClubFbInfoPanel"}},
    {STAGE_TYPE::PKRANK, {"AthleticsPanel"}, {"AthleticsPanel"}, [] { g_PkPanel.ComeBack(); }},
    {STAGE_TYPE::LORD, {"SuzerainPanel", "SuzerainInfoPanel", "MailboxPanel", "MailInfoPanel"}},
    {STAGE_TYPE::COMBATSIMULATION,
     {"ExpeditionPanel", "TeamAdjustPanel", "HeroRecommendPanel", "ChallengePanel", "ServerPkPanel",
      "AthleticsPanel"}},
    {STAGE_TYPE::MAGICBOSS, {"MagicAcademyPanel", "MagicProducePanel"}},
    {STAGE_TYPE::MOTOCYCLE, {"ChallengePanel", "MotorcyclePanel", "HeroUpPanel", "MechRefinePanel"}},
    {STAGE_TYPE::HEROSTAGE, {"ChallengePanel", "HeroLifePanel", "HeroLifeStagePanel"}},
    {STAGE_TYPE::CLUBWAR, {"ClubPanel", "ClubWarPanel", "ClubWarInfoPanel"}},
    {STAGE_TYPE::CLUBWARBOSS, {"ClubPanel", "ClubWarPanel", "ClubWarInfoPanel"}},
    {STAGE_TYPE::TRIAL, {"ChallengePanel", "TrialPanel"}},
    {STAGE_TYPE::TRIALGUAJI, {"ChallengePanel", "TrialPanel"}},
    {STAGE_TYPE::SECRETAREA, {"SecretAreaPanel", "SecretAreaInfoPanel", "DressPanel", "DressInfoPanel"}},
    {STAGE_TYPE::CROSSSERVERPK,
     {"AthleticsPanel", "ServerPkPanel", "ServerPkRacePanel", "ServerPkFightInfoPanel"}},
};

/// They wait for the player's return from any fight, as do all others that the back key does not close.
const Names kMainWindows = {"MainPanel", "MainCityPanel", "EquipPanel", "HousePanel", "HeroPanel",
                            "TaskPanel", "GuaJiPanel",    "ChatPanel"};
/// They show during a fight as well.
const Names kNotices = {"BattlePanel", "AnnunciatePanel", "FightPowerIncreasePanel", "GuideTalkPanel",
                        "LoadingPanel"};

bool Holds(const Names& names, std::string_view name) {
  return std::ranges::find(names, name) != names.end();
}

const Way* WayOf(STAGE_TYPE::Type stage) {
  auto way = std::ranges::find(kWays, stage, &Way::stage);
  return way == std::end(kWays) ? nullptr : way;
}

std::vector<Ref> waiting;  // windows that come back

void Show(std::string_view name) {
  if (Ref open = UIUtility::GetPanelSceneObject(name)) open->active = true;
  else if (Layouts::Find(name)) UIUtility::ShowPanel(name);
}

void Return(STAGE_TYPE::Type from, bool won, std::function<void()> instead = {}) {
  const Way* way = WayOf(from);
  g_BattlePanel.OnHide();
  if (instead && way)
    for (std::string_view name : way->comeBack) UIUtility::HidePanel(name);
  StageManager.EnterGuaJiStage([=] {
    if (instead) return instead();
    if (way)
      for (std::string_view name : way->shown) Show(name);
    TellFightOver(won);
    if (way && way->askAnew) way->askAnew();
  });
}

}  // namespace

void Road::Begin() {
  UIUtility::RemoveAllHigherPanels();
  for (std::string_view past : {"BattleWinPanel", "BattleLostPanel", "HeroLifeWinPanel", "StoryTalkPanel"})
    UIUtility::HidePanel(past);
  TellFightBegin();
  const Way* way = WayOf(StageManager.curType);
  for (Ref window : std::vector(UIUtility::OpenPanels())) {
    if (!window || !window->active || Holds(kNotices, window->name)) continue;
    const bool isMain = !window->onWayBack || Holds(kMainWindows, window->name);
    if (!isMain && window->screen != Screen::Default) continue;
    if (!way || isMain || Holds(way->comeBack, window->name)) {
      window->active = false;
      waiting.push_back(window);
    } else {
      UIUtility::HidePanel(window->name);
    }
  }
}

void Road::Home() {
  for (Ref window : std::exchange(waiting, {})) window->active = true;
  Show("MainPanel");
  // The main window's tabs show one of these; the city comes first, with the idle world behind it.
  for (std::string_view name : {"MainCityPanel", "ChatPanel", "GuaJiPanel"}) {
    if (UIUtility::GetPanelSceneObject(name) || !Layouts::Find(name)) continue;
    UIUtility::ShowPanel(name);
    UIUtility::GetPanelSceneObject(name)->active = name == "MainCityPanel";
  }
  for (std::string_view name : {"BattlePanel", "CreateHeroPanel"}) UIUtility::HidePanel(name);
  g_GuaJi.UpdateGuaJiSpeedUpEffect();
  if (g_Hero.GetLevel() == 1)
    g_PanelStoryTalk.OpenWithData(Template::GetStoryTalk(kFirstSceneTalk), GLOpenIfExsitGuide);
}

void Road::OnWin() {
  if (!StageManager.Cur().stageOver) return;  // the player has left already, or the next fight has begun
  STAGE_TYPE::Type from = StageManager.curType;
  if (from == STAGE_TYPE::NORMAL) g_GuaJi.PassStage();
  Return(from, true);
}

void Road::OnLost(std::function<void()> instead) {
  if (StageManager.Cur().stageOver) Return(StageManager.curType, false, std::move(instead));
}

void Road::OnBattleOver() {
  STAGE_TYPE::Type from = StageManager.curType;
  bool won = StageManager.IsStageWin();
  StageManager.OnLoadingFinish();  // what is still to come is not wanted any more
  if (won && from == STAGE_TYPE::NORMAL && !ConstantTemplate.IsMaxGuajiStage(g_Hero.idStage))
    g_GuaJi.PassStage();
  Return(from, won);
}
