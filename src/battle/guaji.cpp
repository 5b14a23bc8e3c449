#include "battle/guaji.h"

#include <algorithm>

#include "battle/stagemanager.h"
#include "battle/world.h"
#include "data/constanttemplate.h"
#include "data/template/stagetemplate.h"
#include "host/panels.h"
#include "host/scene.h"
#include "host/scripthelp.h"
#include "logic/hero.h"
#include "ui/main/panelmain.h"

CGuaJi g_GuaJi;
CLEARED_AT_LOGIN(g_GuaJi);
CALLABLE(g_GuaJi);

namespace {

constexpr double kFast = 1.8;
constexpr int kSpeedUpEffect = 23103103;

}  // namespace

bool CGuaJi::IsOutOfSight() { return StageManager.IsIdle() && g_PanelMain && !g_PanelMain.IsBattleWnd(); }

void CGuaJi::SetVisible(bool visible, bool chat) {
  Scene::Camera()->active = visible;
  if (StageManager.IsIdle()) ScriptHelp::SetGameSpeed(visible ? gameSpeed : 1);
  ScriptHelp::Record("ShowChatPanel", chat);
}

int CGuaJi::GetStage() {
  const int wanted = std::min(g_Hero.idStage, ConstantTemplate.GuaJiStageMaxID);
  const StageTemplate* nearest = nullptr;
  for (const StageTemplate& row : Rows<StageTemplate>())
    if (row.worldEntry && row.entry > 9999 && !ConstantTemplate.IsMaxGuajiStage(row.entry) &&
        (!nearest || std::abs(row.entry - wanted) < std::abs(nearest->entry - wanted)))
      nearest = &row;
  return nearest ? nearest->entry : 0;
}

void CGuaJi::PassStage() {
  if (g_Hero.idStage != fought) return;  // the server has told of the next one already
  if (ConstantTemplate.IsMaxGuajiStage(g_Hero.idStage)) return;
  const auto* next = Find<StageTemplate>(++g_Hero.idStage);
  if (next && next->attackCd > 0) cooldown = Timer(next->attackCd + 0.5 - won.Passed());
  DrawWindows();
}

void CGuaJi::StartDrag() { g_World.StartDrag(); }
void CGuaJi::OnDrag() { g_World.OnDrag(); }

void CloseGuijiStageTalk() { StageManager.Cur().HideTalk(); }

// The speed mode.

void CGuaJi::SetMainHeroMode(double seconds) {
  isMainHeroMode = seconds > 0;
  speedModeLength = seconds;
  speedMode = isMainHeroMode ? std::optional(Timer(seconds)) : std::nullopt;
  gameSpeed = isMainHeroMode ? kFast : 1;
  UpdateGuaJiSpeedUpEffect();
  if (!StageManager.IsIdle()) return;  // a fight has a speed of its own
  ScriptHelp::SetGameSpeed(IsOutOfSight() ? 1 : gameSpeed);
  if (isMainHeroMode) StageManager.Cur().UpdateMainHeroMode();
}

void CGuaJi::UpdateGuaJiSpeedUpEffect() {
  if (objGuajiSpeedUpEffect) {
    objGuajiSpeedUpEffect->active = isMainHeroMode;
  } else if (Ref window = UIUtility::GetPanelSceneObject("GuaJiPanel"); window && isMainHeroMode) {
    UIEffect::PlayAt(kSpeedUpEffect, window, [this](Ref effect) {
      Destroy(objGuajiSpeedUpEffect);
      objGuajiSpeedUpEffect = effect;
      effect->active = isMainHeroMode;
    });
  }
}
