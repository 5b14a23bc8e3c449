#include "ui/tips/panelcommontips.h"

#include "data/gamemessage.h"

using namespace CommonTipsBtnType;

namespace {

/// The buttons lie at 1 to 3, each with its caption three places later.
enum Control { Text, Caption = 3, Title = 7, WithTick, Tick, WithoutTick };

}  // namespace

void CCommonTipsPanel::ShowPanel(Question question) {
  shown = std::move(question);
  UIUtility::ShowPanel("CommonTipsPanel");
}

void CCommonTipsPanel::ShowNormalOneBtn(std::string text, std::string title, Callback callback, bool closes) {
  ShowPanel({text, title, {{Middle, GameMessage("CommonBtnName_Confirm")}}, callback, closes});
}

void CCommonTipsPanel::ShowNormalTwoBtn(std::string text, std::string title, Callback callback, bool closes) {
  const std::string cancel = GameMessage("CommonBtnName_Cancel"),
                    confirm = GameMessage("CommonBtnName_Confirm");
  ShowPanel({text, title, {{Left, cancel}, {Right, confirm}}, callback, closes});
}

void CCommonTipsPanel::OnOpen(Ref) { m_wnd[Tick]->on = false; }

void CCommonTipsPanel::Draw() {
  Ref layout = Layouts::Find("CommonTipsPanel");  // the last question may have left its texts
  auto write = [&](int label, const std::string& text) {
    m_wnd[label]->text = text.empty() ? layout[label]->text : text;
  };
  write(Text, shown.text);
  write(Title, shown.title);
  for (int button : {Left, Middle, Right}) m_wnd[button]->active = false;
  for (const auto& [button, caption] : shown.buttons) {
    if (button < Left || button > Right) continue;
    m_wnd[button]->active = true;
    write(button + Caption, caption);
  }
  m_wnd[WithTick]->active = shown.canBeSilenced;
  m_wnd[WithoutTick]->active = !shown.canBeSilenced;
}

void CCommonTipsPanel::Press(int button) {
  if (!m_wnd) return;
  // The callback may ask the next question or close this one.
  if (Callback callback = shown.callback) callback(button, button != Right || !m_wnd[Tick]->on);
  if (shown.closes) OnClickClose();
}
