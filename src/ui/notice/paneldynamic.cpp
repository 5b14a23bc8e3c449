#include "ui/notice/paneldynamic.h"

#include <algorithm>

#include "data/constanttemplate.h"
#include "host/scene.h"
#include "logic/session.h"

namespace {

enum Control { Text = 1, Button, Strip = 4 };

constexpr double kLongestWay = 25;  ///< seconds for which others wait until a notice of many letters is out

bool IsLoading() { return Scene::IsLoading() || Scene::entry == Scene::LOGIN_ID; }

const ClearedAtLogin kCleared([] { g_PanelDynamic.ClearQueue(); });

}  // namespace

void CPanelDynamic::Add(Notice notice, int priority, bool hold) {
  if (priority != High && priority != Normal) return log(Format("没有序列为%d的走马灯", priority));
  auto& queue = queues[priority - 1];
  bool isFull = std::ssize(queues[0]) + std::ssize(queues[1]) >= ConstantTemplate.MAX_ANNUNCIATE;
  if (isFull && !queue.empty()) queue.pop_front();
  queue.push_back(std::move(notice));
  if (!hold) CheckRuning();
}

void CPanelDynamic::CheckRuning() {
  When(
      "notices", [] { return !IsLoading(); },
      [this] {
        if (!m_wnd && !(queues[0].empty() && queues[1].empty())) UIUtility::ShowPanel("AnnunciatePanel");
      });
}

void CPanelDynamic::ClearQueue() {
  for (auto& queue : queues) queue.clear();
  current.reset();
}

void CPanelDynamic::OnOpen(Ref wnd) {
  strip = wnd[Strip];
  label = wnd[Text];
  button = wnd[Button];
  StartNext();
}

void CPanelDynamic::StartNext() {
  auto queue = std::ranges::find_if(queues, [](auto& queue) { return !queue.empty(); });
  if (queue == queues.end()) return;
  current = std::move(queue->front());
  queue->pop_front();
  phase = In;
  since = Scene::clock;
  printed = PutInMiddle(label, current->text, strip->place);
  button->active = bool(current->callback);
  Scroll();
}

/// A text that fits rests in the middle, a longer one with its beginning at the strip's left edge.
void CPanelDynamic::Scroll() {
  float width = strip->place.width;
  double rest = printed > width ? width : (width + printed) / 2;
  double passed = Scene::clock - since, way = rest;
  if (phase == In) way = std::min(passed * ConstantTemplate.ANNUNCIATE_INSPEED, rest);
  if (phase == Out) way += passed * ConstantTemplate.ANNUNCIATE_OUTSPEED;
  label->position.x = (width + printed) / 2 - static_cast<float>(way);

  if ((phase == In && way == rest) || (phase == Rest && passed >= current->staytime)) {
    phase = static_cast<Phase>(phase + 1);
    since = Scene::clock;
  }
  if (way > width + printed) current.reset();
}

void CPanelDynamic::Update(double) {
  if (IsLoading()) return;
  if (current) Scroll();
  const bool othersWait = !queues[0].empty() || !queues[1].empty();
  if (othersWait && phase == Out && Scene::clock - since > kLongestWay) current.reset();
  if (!current) StartNext();
  if (!current) PanelLogic::OnClickClose(m_wnd);
}

void CPanelDynamic::OnCallBack() {
  if (current && current->callback) current->callback();
}
