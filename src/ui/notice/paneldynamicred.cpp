#include "ui/notice/paneldynamicred.h"

#include "data/constanttemplate.h"
#include "logic/session.h"

namespace {

enum Control { Text = 1, RobButton, Strip = 4 };

const ClearedAtLogin kCleared([] { g_PanelDynamicRed.ClearQueue(); });

}  // namespace

void CPanelDynamicRed::Add(Notice packet) {
  if (!m_wnd) current.reset();
  if (!current) {
    Start(std::move(packet));
  } else {
    if (std::ssize(queue) >= ConstantTemplate.MAX_REDPACKET && !queue.empty()) queue.pop_front();
    queue.push_back(std::move(packet));
  }
  UIUtility::ShowPanel("RedPacketPanel");
}

void CPanelDynamicRed::ClearQueue() {
  queue.clear();
  current.reset();
}

void CPanelDynamicRed::Start(Notice packet) {
  current = std::move(packet);
  shown = Timer(current->staytime);
  if (m_wnd) Show();
}

void CPanelDynamicRed::Show() {
  PutInMiddle(m_wnd[Text], current->text, m_wnd[Strip]->place);
  m_wnd[RobButton]->active = bool(current->callback);
}

void CPanelDynamicRed::OnOpen(Ref) {
  if (current) Show();
}

void CPanelDynamicRed::Update(double) {
  if (shown.IsOver()) current.reset();
  if (current) return;
  if (queue.empty()) return PanelLogic::OnClickClose(m_wnd);
  Notice next = std::move(queue.front());
  queue.pop_front();
  Start(std::move(next));
}

/// Each packet can be robbed once.
void CPanelDynamicRed::OnCallBack() {
  m_wnd[RobButton]->active = false;
  if (current && current->callback) current->callback();
}
