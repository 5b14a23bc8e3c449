#include "battle/stageloader.h"

#include "battle/road.h"
#include "battle/stagemanager.h"
#include "battle/world.h"
#include "data/constanttemplate.h"
#include "host/effects.h"
#include "host/scripthelp.h"
#include "logic/datapool.h"
#include "ui/arena/panelarenachallenge.h"
#include "ui/battle/panelbattle.h"

namespace {

constexpr int kCloud = 23103150;
constexpr double kCloudCloses = 0.7, kCloudParts = 0.8;

Ref steps;  // of the stage that loads; another one ends them
Ref cloud;  // hides the change of the land

void ShowCloud() {
  UIEffect::PlayAt(kCloud, 0, 0, [](Ref effect) {
    Destroy(cloud);
    cloud = effect;
  });
}

void HideCloud() {
  if (!cloud) return;
  FindChild(cloud, "cx1")->animation = "cloud_1an 2";
  FindChild(cloud, "cx3")->animation = "cloud_3an 2";
  ScriptHelp::StartCoroutine(cloud, {kCloudParts, [gone = cloud] { Destroy(gone); }});
}

/// The stage can't be shown. Nobody stays in it, and none after it is refused.
void GiveUp() {
  bool idle = StageManager.Is(STAGE_TYPE::GUAJI);
  StageManager.ClearStage();
  if (!idle) StageManager.EnterGuaJiStage();
}

/// Some fights are announced.
void Announce(const StageTemplate& stage) {
  switch (StageManager.curType) {
    case STAGE_TYPE::NORMAL: case STAGE_TYPE::WORLDBOSS: case STAGE_TYPE::PLUNDER: case STAGE_TYPE::ARENA:
    case STAGE_TYPE::PKRANK: case STAGE_TYPE::COMBATSIMULATION: break;
    default: return;
  }
  if (stage.beginUi == 1) UIUtility::ShowPanel("BossAlertPanel");
  if (stage.beginUi != 2) return;
  std::array<PvpPlayer, 2> players = g_PvpPlayers;
  for (int side : {0, 1})
    if (const UnitInfo& known = StageManager.Cur().data.mainHeroTeam[side]; players[side].name.empty())
      players[side] = {known.profession, known.name};  // of a fight that is shown again only the record tells
  g_ArenaChallengePanel.ToOpen(players);
}

void HandOver(const StageTemplate& stage) {
  UIUtility::SetEnable(true);
  HideCloud();
  switch (StageManager.curType) {
    case STAGE_TYPE::GUAJI: Road::Home(); break;
    case STAGE_TYPE::GUIDE: g_BattlePanel.Open(); break;
    case STAGE_TYPE::MOTOCYCLE: case STAGE_TYPE::TRIALGUAJI: Road::Begin(); break;
    default:
      Road::Begin();
      g_BattlePanel.Open();
      Announce(stage);
  }
  int music = StageManager.Is(STAGE_TYPE::GUAJI) ? ConstantTemplate.MAINCITY_MUSIC : stage.stageBgm;
  if (music) SoundManager::PlayMusic(music);
  StageManager.OnSceneReady();
  StageManager.RunCallback();
}

void ShowLand(const StageTemplate& stage) {
  const STAGE_TYPE::Type type = StageManager.curType;
  const bool idle = type == STAGE_TYPE::GUAJI, runs = type == STAGE_TYPE::MOTOCYCLE;
  const auto view = idle || type == STAGE_TYPE::TRIALGUAJI ? CWorld::Idle : CWorld::Battle;
  if (idle || runs) ScriptHelp::SetGameSpeed(1);
  else StageManager.SetStageSpeed(StageManager.stageSpeed);

  // A fight without a land of its own takes place where the heroes are.
  const int land = idle || runs ? stage.worldEntry : stage.sceneBoss;
  if (!land || land == g_World.land) {
    g_World.Look(view, false);
    return HandOver(stage);
  }
  auto change = [=, &stage] {
    g_World.Look(view, true);
    g_World.LoadLand(land, [&stage, mine = steps] {
      if (mine) HandOver(stage);
    });
  };
  // A cloud hides the change, but not the first look at the world, and not the prologue.
  if (type == STAGE_TYPE::GUIDE || (idle && !g_World.land)) return change();
  UIUtility::SetEnable(false);
  ShowCloud();
  ScriptHelp::StartCoroutine(steps, {kCloudCloses, change});
}

}  // namespace

void StageLoader::Load(int id) {
  if ((StageManager.Is(STAGE_TYPE::GUAJI) || StageManager.Is(STAGE_TYPE::NORMAL)) &&
      ConstantTemplate.IsMaxGuajiStage(id))
    id = ConstantTemplate.GuaJiStageMaxID;
  Stop();
  steps = NewObject("loading");
  const auto* stage = Find<StageTemplate>(id);
  if (!stage) {
    logerror(Format("not such stage template data[%d]", id));
    return ScriptHelp::StartCoroutine(steps, {0.0, GiveUp});
  }
  g_DataPool.currentStage = id;
  UIEffect::Clear();
  g_World.Enter(*stage, [stage, mine = steps](bool found) {
    if (!mine) return;
    found ? ShowLand(*stage) : GiveUp();
  });
}

void StageLoader::Stop() {
  if (steps) UIUtility::SetEnable(true);
  Destroy(steps);
}
