#include "battle/stages/guidestage.h"

#include <algorithm>

#include "battle/fightkind.h"
#include "battle/gameunits/unitcreator.h"
#include "data/stagetables.h"
#include "host/panels.h"
#include "host/scene.h"
#include "ui/battle/panelbattle.h"
#include "ui/create/panelcreaterole.h"
#include "ui/create/panelprecreate.h"

namespace {

const FightKind kPrologue{};

/// They talk when somebody has no more than this part of his health left, one after the other.
constexpr struct {
  Id role;
  double hppercent;
  bool palsy;  ///< the first three are down
} kTriggers[] = {{25403, 1, false}, {25403, 0.2, true}, {10, 0, false}};

/// What follows a line, as the table has it.
enum Event { ChooseRole = 1, ChooseRoleToo, Fight, TalkOn, HelperComes, Film };

}  // namespace

/// While he reads how it came to this, the scene is loaded.
void CGuideStage::Play() {
  auto stage = std::make_shared<CGuideStage>();
  StageManager.StartStage(stage, kPrologue, GuideStageInfo::kStage);
  UIUtility::HidePanel("LoginPanel");
  g_PanelPreCreate.Open([begun = std::weak_ptr(stage)] {
    if (auto stage = begun.lock()) stage->BeginFight();
  });
}

CGuideStage::CGuideStage() : CGuideStage(GuideStageInfo()) {}
CGuideStage::CGuideStage(GuideStageInfo info) : CNormalStage(info), nextTeam(std::move(info.nextTeam)) {}

void CGuideStage::EnterStage() {
  CNormalStage::EnterStage();
  ScriptHelp::SetGameSpeed(1);
}

void CGuideStage::BeginFight() {
  if (--waitsFor == 0 && !stageOver) CNormalStage::BeginFight();
}

void CGuideStage::RoundLoop() {
  if (!CheckBloodEvents()) GoOn();
}

void CGuideStage::GoOn() { stageOver ? CheckOpenVideo() : CNormalStage::RoundLoop(); }

void CGuideStage::EndStage() {
  if (std::exchange(stageOver, true)) return;
  if (!CheckBloodEvents()) CheckOpenVideo();
}

void CGuideStage::CheckOpenVideo() {
  if (std::exchange(isTold, true)) return;
  stageOver = true;
  ScriptHelp::StopAllCoroutines(room);
  Destroy(pause);
  for (const Unit& unit : units)
    if (unit) unit->StopActing();
  HideAllTalk();
  UIUtility::HidePanel("CreatRoleStoryPanel");
  g_CreateRolePanel.Open(StageManager.createData, true);
  ScriptHelp::PlayVedio("shipin3", 3, [role = UIUtility::GetPanelSceneObject("CreateRolePanel")] {
    if (!role) return;  // another account has logged in
    UIUtility::HidePanel("BattlePanel");
    role->active = true;
  });
}

// What they say.

bool CGuideStage::CheckBloodEvents() {
  if (nextTrigger == std::size(kTriggers)) return false;
  const auto& trigger = kTriggers[nextTrigger];
  Unit unit = GetUnit(trigger.role);
  if (!unit || double(unit->GetHp()) > trigger.hppercent * double(unit->serverInfo.maxHp)) return false;
  ++nextTrigger;
  if (trigger.palsy)
    for (int slot : {1, 2, 3})
      if (Unit hero = GetVictim(slot)) hero->PlayAnimation("Palsy");
  DoDialog();
  return true;
}

void CGuideStage::DoDialog() {
  talks = Template::GetStoryTalk(curDialogEntry);
  if (talks.empty()) return GoOn();
  curDialogEntry = talks.back()->nextid;
  talkIndex = 0;
  TalkLoop();
}

void CGuideStage::TalkLoop() {
  g_BattlePanel.ShowMask(true);
  const Story& line = *talks[talkIndex];
  if (coming.contains(line.Role)) return After(0.1, [this] { TalkLoop(); });
  Unit speaker = GetUnit(line.Role);
  if (!speaker) return NextTalk();
  speaker->hudPanel.ShowTalk(line.dialogue);
  std::erase(talkingList, speaker);
  talkingList.push_back(speaker);
  if (talkingList.size() > 2) {
    talkingList.front()->hudPanel.HideTalk();
    talkingList.erase(talkingList.begin());
  }
  pause = NewObject("pause", room);
  ScriptHelp::StartCoroutine(pause,
                             {BattleConstant::guideEnableToNextDialog, [this] { enableToNextTalk = true; },
                              BattleConstant::guideToNextDialog, [this] { NextTalk(); }});
}

void CGuideStage::OnClickMask() {
  if (enableToNextTalk) NextTalk();
}

void CGuideStage::NextTalk() {
  enableToNextTalk = false;
  Destroy(pause);
  if (++talkIndex < talks.size()) TalkLoop();
  else DoEvent(*talks.back());
}

void CGuideStage::HideAllTalk() {
  for (const Unit& unit : std::exchange(talkingList, {})) unit->hudPanel.HideTalk();
  g_BattlePanel.ShowMask(false);
}

void CGuideStage::DoEvent(const Story& line) {
  HideAllTalk();
  switch (line.event) {
    case ChooseRole:
    case ChooseRoleToo:
    case Film: return CheckOpenVideo();
    case TalkOn: return After(1, [this] { DoDialog(); });
    case HelperComes:
      for (Id helper : line.Roleid) BornSpecialUnit(helper);
      return After(1.4, [this] { DoDialog(); });
    default: return GoOn();
  }
}

void CGuideStage::BornSpecialUnit(Id role) {
  for (const UnitInfo& info : nextTeam) {
    if (info.serverId != role) continue;
    coming.insert(role);
    UnitCreator::CreateUnit(info, room, [this, role, slot = info.allIndex](Unit unit) {
      coming.erase(role);
      if (!unit) return;
      units[slot] = unit;
      unit->InitPosAndRot(born[slot]);
      unit->avatar->active = false;
      maxHp[0] += unit->serverInfo.maxHp;
      g_BattlePanel.OnUpdateHpInfo();
      After(0.1, [unit] {
        unit->avatar->active = true;
        unit->Appear();
      });
    });
  }
}

Unit CGuideStage::GetUnit(Id role) const {
  for (int slot = 1; slot <= kSlots; ++slot)
    if (Unit unit = GetVictim(slot); unit && unit->serverInfo.serverId == role) return unit;
  return {};
}
