#include "ui/battle/panelbattle.h"

#include "battle/stagemanager.h"

void CBattlePanel::Open() {
  if (m_wnd) m_wnd->active = true, OnOpen(m_wnd);
  else UIUtility::ShowPanel("BattlePanel");
}

void CBattlePanel::OnOpen(Ref) {}

void CBattlePanel::OnUpdateHpInfo() {}
void CBattlePanel::UpdateRound(int, int) {}
void CBattlePanel::ShowSpeedAndSkip() {}
void CBattlePanel::OnDamage(const BaseUnit&, std::int64_t) {}
void CBattlePanel::UpdateBossSlider(const BaseUnit&) {}
void CBattlePanel::AddBossBuff(const BaseUnit&, const BaseBuff&) {}
void CBattlePanel::UpdateBossBuff(const BaseUnit&, const BaseBuff&) {}
void CBattlePanel::EndBossBuff(const BaseUnit&, const BaseBuff&) {}

void CBattlePanel::OnSkip() {
  if (!StageManager.IsStageLoading()) StageManager.EndStage();
}
void CBattlePanel::OnResetGameSpeed() { StageManager.SetStageSpeed(StageManager.stageSpeed == 1 ? 2 : 1); }
