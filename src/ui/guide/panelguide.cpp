#include "ui/guide/panelguide.h"

#include <algorithm>

#include "host/touch.h"
#include "logic/hero.h"
#include "logic/session.h"
#include "ui/guide/guidehelper.h"
#include "ui/house/panelhouse.h"
#include "ui/levelup/panellevelup.h"
#include "ui/models.h"

namespace {

enum Control { Mask, Waiting, Frame, Skip, Speech = 5 };

constexpr float kTouchArea = 1.2f;  // around a control

/// Whatever a guide tells about, this is read or answered first.
const WindowTrait kFirst("first");

/// The page or popup in front; one that leaves the scene open does not count.
Ref InFront() {
  auto& panels = UIUtility::OpenPanels();
  auto front = std::ranges::find_if(panels.rbegin(), panels.rend(), [](Ref window) {
    return window->active && window->screen == Screen::Default && window->style != "hud";
  });
  return front == panels.rend() ? Ref() : *front;
}

/// Seconds until he may skip a step that he does not understand, or whose control does not come.
double PatienceFor(const GuideStep* step, bool isThere) {
  constexpr int kVeteran = 1000, kBeginner = 10;
  constexpr double kAtMost = 30;  // nobody is held for good
  if (isThere && g_Hero.GetLevel() >= kVeteran) return 0;
  if (step && !step->skipAble && (!isThere || g_Hero.GetLevel() < kBeginner)) return kAtMost;
  return isThere ? 4 : 6;
}

}  // namespace

void CPanelGuide::OpenWait() {
  const GuideStep* step = GuideHelper.Step();
  target = {};
  isWarned = false;
  isHidden = isHidden && step && !step->showWait;
  delay = Timer(step ? step->stepDelay : 0);
  patience = Timer(PatienceFor(step, false));
  if (m_wnd) Update(0);
  else UIUtility::ShowPanel("GuideArrowPanel");
}

void CPanelGuide::OnOpen(Ref) {
  Touch::onTap = [this](Ref control, const auto& act) { OnTap(control, act); };
  Update(0);
}

void CPanelGuide::Clear() {
  target = {};
  isHidden = false;
  m_wnd[Skip]->active = m_wnd->active = false;
}

void CPanelGuide::Update(double) {
  if (!GuideHelper.IsRunning()) return Clear();
  const GuideStep* step = GuideHelper.Step();
  const Ref found = step && delay.IsOver() ? FindTarget(*step) : Ref();
  if (found && found != target) {
    target = found;
    Show(*step);
  }
  target = found;
  for (int control : {Mask, Frame, Speech}) m_wnd[control]->active = m_wnd[control]->active && target;
  m_wnd[Waiting]->active = !target;
  m_wnd[Skip]->active = m_wnd[Skip]->active || patience.IsOver();
  FollowView();
}

void CPanelGuide::FollowView() {
  if (m_wnd) m_wnd->active = GuideHelper.IsRunning() && !HasToWait(GuideHelper.Step());
}

/// What answers the tap: the step may name only a part of it.
Ref CPanelGuide::FindTarget(const GuideStep& step) {
  Ref window = UIUtility::GetPanelSceneObject(step.panel);
  if (!window || step.ctrl.empty()) return window;
  Ref control = FindPath(window, step.ctrl);
  if (!control && !std::exchange(isWarned, true))
    logwarning(Format("Can not find Guide Target panel:%s,subpath:%s", step.panel, step.ctrl));
  const bool isMoving = window == g_HousePanel.m_wnd && g_HousePanel.IsMoving();
  if (!control || !control->IsActive() || isMoving) return {};
  Ref answering = Touch::Answering(control);
  return answering ? answering : control;
}

void CPanelGuide::Show(const GuideStep& step) {
  const bool isSpeech = step.ctrl.empty();
  if (step.toggleOff) target->on = false;
  isHidden = false;
  patience = Timer(PatienceFor(&step, true));

  Ref mask = m_wnd[Mask];
  mask->alpha = float(step.maskAlpha);
  mask->holes = isSpeech ? std::vector<Ref>() : std::vector{target};
  mask->holeSize = float(step.scaleSize) * kTouchArea;
  mask->holeMoved = glm::vec2(step.moveCenter);
  mask->call = isSpeech ? "CPanelGuide:OnRead()" : "";

  using enum GuideLayoutStyle;
  Ref speech = m_wnd[Speech];
  const auto side = step.layoutStyle;
  speech->style = side == Bottom || side == BottomLeft || side == BottomRight ? "speech above"
                  : side == Top || side == TopLeft || side == TopRight        ? "speech below"
                                                                              : "speech";
  speech->position = step.layoutStyleOffSetPos;
  speech["lblTips"]->text = step.showText;
  speech["Hint"]->active = isSpeech;
  Ref box = speech["sceneBox"];
  box->active = step.avatarID != 0;
  if (box->active) ShowOnCard(box, step.avatarID);  // nobody has to wait for it

  mask->active = true;
  m_wnd[Frame]->active = !isSpeech;
  m_wnd[Frame]->PlayTweens();
  speech->active = !step.showText.empty();
  m_wnd[Skip]->active = false;
}

/// Something else has to be read, answered or watched first, and nobody could reach it below the mask.
bool CPanelGuide::HasToWait(const GuideStep* step) const {
  if (isHidden || !IsInGame() || kFirst.IsShowing()) return true;
  // The result of a fight lies over it.
  if (UIUtility::IsPanelShowing("BattlePanel") && !(step && step->panel == "BattleWinPanel")) return true;
  if (g_PanelLevelUp.IsToTell() && GuideHelper.IsAtStart()) return true;
  if (!step || step->ctrl.empty()) return false;
  if (target) {
    Ref cover = Touch::CoverOf(target);
    return cover && UIUtility::WindowOf(cover) != m_wnd;
  }
  if (GuideHelper.IsAtStart()) return true;  // he is elsewhere
  Ref front = InFront();  // a question, say, in place of what the step waits for
  return front && front != onTop && front->name != step->panel;
}

/// The fight that the guide was to go on after has not come to its claim: it begins anew another time.
void CPanelGuide::OnFightOver(bool) {
  if (isHidden) GuideHelper.Close();
}

void CPanelGuide::OnTap(Ref control, const std::function<void()>& act) {
  const GuideStep* step = control == target ? GuideHelper.Step() : nullptr;
  const bool isStep = step && !step->ctrl.empty();
  if (isStep) onTop = InFront();
  if (!isStep || !step->offOldFunc) act();
  if (isStep && step == GuideHelper.Step()) Next(*step);
}

void CPanelGuide::OnRead() {
  onTop = InFront();
  if (const GuideStep* step = GuideHelper.Step()) Next(*step);
}

/// The control may be gone by now, with its window.
void CPanelGuide::Next(const GuideStep& step) {
  isHidden = step.HideGuideAndPass;
  Calls::Run(step.OnNext, std::exchange(target, {}));
  GuideHelper.Next();
}

void CPanelGuide::OnSkip() { GuideHelper.SkipAll(); }
