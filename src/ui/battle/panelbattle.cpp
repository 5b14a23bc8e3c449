#include "ui/battle/panelbattle.h"

#include <algorithm>
#include <cmath>

#include "battle/gameunits/baseunit.h"
#include "data/datadef.h"
#include "data/gamemessage.h"
#include "data/template/avatartemplate.h"
#include "data/template/creaturetemplate.h"
#include "host/client.h"
#include "lib/text.h"
#include "logic/welfactivitymgr.h"

namespace {

enum Position {
  NORMAL_TOP,
  HP = 2,
  NAME = 4,
  SPEED = 6,
  DAMAGE = 8,
  MASK = 10,
  SKIP_TIME,
  ROUND,
  PERCENT,
  BOSS_TOP = 15,
  GUIDE_SKIP,
  SKIP,
  NORMAL_SPEED,
  FAST_SPEED
};
enum BossPosition { BOSS_HP, BOSS_RAGE1, BOSS_BUFFS, BOSS_HEAD = 4, BOSS_RAGE2, BOSS_PERCENT };

std::string Percent(double part) { return Format("%.2f%%", part * 100); }

double Part(double value, double most) { return most > 0 ? std::clamp(value / most, 0.0, 1.0) : 0; }

}  // namespace

void CBattlePanel::Open() {
  if (!m_wnd) return UIUtility::ShowPanel("BattlePanel");
  m_wnd->active = true;
  Fresh();
}

void CBattlePanel::OnOpen(Ref) { Fresh(); }

void CBattlePanel::Fresh() {
  wounds = {};
  isCanContrl = false;
  const bool isBoss = StageManager.IsShowBossHp(), isPrologue = StageManager.Cur().IsPrologue();
  m_wnd[NORMAL_TOP]->active = !isBoss;
  m_wnd[BOSS_TOP]->active = isBoss;
  for (int side : {0, 1}) {
    m_wnd[NAME + side]->text = WithoutMarkup(StageManager.Cur().data.mainHeroTeam[side].name);
    m_wnd[DAMAGE + side]->active = false;
    ShowHealth(side, 1);
  }
  ShowSpeed();
  for (int hidden : {SPEED, SKIP, MASK, GUIDE_SKIP}) m_wnd[hidden]->active = false;
  m_wnd["BattleRound"]->active = !isPrologue;
  if (isPrologue)
    ScriptHelp::StartCoroutine(
        m_wnd, {BattleConstant::GuaDeSkipTimeDelatime, [this] { m_wnd[GUIDE_SKIP]->active = true; }});

  const bool needNotWait = isPrologue || g_WelfActivityMgr.IsBuyCardLeastOnce(WelfCard_Type::SpecialOne);
  leftTime = needNotWait ? 0 : BattleConstant::SkipRemain;
  m_wnd[SKIP_TIME]->text = GameMessage("SkipLeftTime", int(leftTime));
  m_wnd[SKIP_TIME]->active = leftTime > 0;
}

void CBattlePanel::OnHide() { m_wnd->active = false; }

/// It counts real seconds, at whatever speed the fight is shown. A step of a second or more is a pause.
void CBattlePanel::Update(double now) {
  const double passed = std::max(now - std::exchange(lastTick, now), 0.0);
  for (int side : {0, 1})
    if ((wounds[side].shownFor -= passed) < 0) m_wnd[DAMAGE + side]->active = false;
  if (leftTime <= 0) return;
  if (passed < 1) leftTime -= passed;
  m_wnd[SKIP_TIME]->text = GameMessage("SkipLeftTime", int(std::max(leftTime, 0.0)));
  m_wnd[SKIP_TIME]->active = leftTime > 0;
}

// Health and wounds.

void CBattlePanel::ShowHealth(int side, double part) {
  m_wnd[HP + side]->value = part;
  m_wnd[PERCENT + side]->text = Percent(part);
}

void CBattlePanel::OnUpdateHpInfo() {
  if (!m_wnd) return;
  if (StageManager.IsShowBossHp()) return ShowBoss();
  auto parts = StageManager.Cur().GetHpPercentInfo();
  if (!parts) return;
  ShowHealth(0, parts->first);
  ShowHealth(1, parts->second);
}

void CBattlePanel::ShowBoss() {
  Unit boss = StageManager.Cur().GetBossInfo();
  if (!boss) return;
  Ref bar = m_wnd[BOSS_TOP];
  const UnitInfo& info = boss->serverInfo;
  const auto* kind = Find<CreatureTemplate>(info.cretureEntry);
  if (const auto* look = kind ? Find<AvatarTemplate>(kind->avatarEntry) : nullptr)
    bar[BOSS_HEAD]->texture = look->iconPath;
  const double health = Part(double(info.hp), double(info.maxHp));
  bar[BOSS_HP]->value = health;
  bar[BOSS_PERCENT]->text = Percent(health);
  const RageBars rage(info);
  bar[BOSS_RAGE1]->value = rage.first;
  bar[BOSS_RAGE2]->value = rage.second;
  bar[BOSS_RAGE2]->active = rage.second > 0;
  ShowBuffs(bar[BOSS_BUFFS], boss->GetBuffs());
}

void CBattlePanel::UpdateSlider(double ownHp, double ownMax, double enemyHp, double enemyMax) {
  if (!m_wnd) return;
  ShowHealth(0, Part(ownHp, ownMax));
  ShowHealth(1, Part(enemyHp, enemyMax));
}

void CBattlePanel::OnDamage(const BaseUnit& unit, std::int64_t damage) {
  if (!m_wnd || !m_wnd->active) return;
  const int side = IsOwnSlot(unit.Slot()) ? 0 : 1;
  Wounds& sum = wounds[side];
  const double action = StageManager.Cur().GetCurRoundIndex();
  if (std::exchange(sum.action, action) != action) sum.damage = 0;
  sum.damage += damage;
  sum.shownFor = BattleConstant::DamageLabelExistTime;
  Ref label = m_wnd[DAMAGE + side];
  label->text = std::to_string(sum.damage);
  label->active = true;
  label->PlayTweens();
}

void CBattlePanel::UpdateRound(int round, int most) {
  if (m_wnd) m_wnd[ROUND]->text = GameMessage("RoundTitle", round, most);
}

// Speed and skip.

void CBattlePanel::ShowSpeedAndSkip() {
  if (!m_wnd || StageManager.Cur().IsPrologue()) return;
  isCanContrl = true;
  for (int group : {SPEED, SKIP}) {
    m_wnd[group]->active = true;
    m_wnd[group]->PlayTweens();
  }
}

void CBattlePanel::ShowSpeed() {
  m_wnd[NORMAL_SPEED]->active = StageManager.stageSpeed == 1;
  m_wnd[FAST_SPEED]->active = StageManager.stageSpeed != 1;
}

void CBattlePanel::OnResetGameSpeed() {
  if (!isCanContrl) return;
  StageManager.SetStageSpeed(StageManager.stageSpeed == 1 ? 2 : 1);
  ShowSpeed();
}

void CBattlePanel::OnSkip() {
  if (leftTime > 0) return MessageBoxPanel::ShowMessage(GameMessage("SkipCondition1"), 1);
  if (!isCanContrl || ScriptHelp::CheckQuickClickTime(1)) return;
  if (!StageManager.IsStageLoading()) StageManager.EndStage();
}

void CBattlePanel::OnClickMask() { StageManager.Cur().OnClickMask(); }

void CBattlePanel::OnClickSkip() {
  if (ScriptHelp::CheckQuickClickTime() || !StageManager.Cur().IsPrologue()) return;
  m_wnd[GUIDE_SKIP]->active = false;
  StageManager.Cur().CheckOpenVideo();
}

// The host's own fights.

void UpdateBattleSlider(double ownHp, double ownMax, double enemyHp, double enemyMax) {
  g_BattlePanel.UpdateSlider(ownHp, ownMax, enemyHp, enemyMax);
}
CALLABLE_FUNCTION(UpdateBattleSlider);

void UpdateRound(int round, int most) { g_BattlePanel.UpdateRound(round, most); }
CALLABLE_FUNCTION(UpdateRound);

void OnGJBattleWin() { UIUtility::ShowPanel("BattleWinPanel"); }
CALLABLE_FUNCTION(OnGJBattleWin);

void OnGJBattleLost() { UIUtility::ShowPanel("BattleLostPanel"); }
CALLABLE_FUNCTION(OnGJBattleLost);
