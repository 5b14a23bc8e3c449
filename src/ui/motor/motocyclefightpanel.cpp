#include "ui/motor/motocyclefightpanel.h"

#include "battle/stages/motorcyclestage.h"
#include "host/touch.h"
#include "logic/hero.h"

namespace {

enum Control { Score, Way, Left, Right, BtnPause, Marks, Head = 10, Gold };
constexpr int kMarks = 5;

}  // namespace

void CMotocycleFightPanel::Draw() { m_wnd[Head]->texture = g_Hero.GetIcon(); }

void CMotocycleFightPanel::FreshStatus(std::int64_t score, double way, int hp) {
  if (!m_wnd) return;
  m_wnd[Score]->text = std::to_string(score);
  m_wnd[Way]->text = std::to_string(std::int64_t(way));
  for (int mark = 0; mark < kMarks; ++mark) m_wnd[Marks + mark]->active = mark < hp;
}

void CMotocycleFightPanel::FlyGold(glm::vec3 from) {
  constexpr double kSeconds = 0.5;
  if (!m_wnd) return;
  Ref gold = Instantiate(m_wnd[Gold], m_wnd);
  gold->active = true;
  gold->Move({Tween::Position, from, UIUtility::CalcUIPositoin(m_wnd[Score]), kSeconds});
  ScriptHelp::StartCoroutine(gold, {kSeconds, [gold] { Destroy(gold); }});
}

void CMotocycleFightPanel::OnRunOver() {
  if (m_wnd) m_wnd[Left]->active = m_wnd[Right]->active = false;
}

void CMotocycleFightPanel::OnBeginRun(int direction) {
  if (auto* stage = CMotorcycleStage::Current()) stage->OnBeginRun(direction);
}

void CMotocycleFightPanel::OnDrag() { OnBeginRun(Touch::point.x < 0 ? -1 : 1); }

void CMotocycleFightPanel::OnClickPause() {
  if (auto* stage = CMotorcycleStage::Current()) stage->OnClickPause();
}
