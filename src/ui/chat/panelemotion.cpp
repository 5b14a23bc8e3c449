#include "ui/chat/panelemotion.h"

#include "data/datadef.h"
#include "data/gamemessage.h"
#include "data/template/facetemplate.h"
#include "host/touch.h"
#include "ui/chat/chat.h"
#include "ui/lists.h"
#include "ui/notice/notice.h"

namespace {

enum Control { Lines, Message, Faces, FaceBox, Hint, Board, More, Fewer };

constexpr int kFew = 2, kMany = 6;  // lines
constexpr float kRise = 340;        // how much higher many are

}  // namespace

void CPanelEmotion::OnOpen(Ref) {
  Fill(m_wnd[Faces], Rows<FaceTemplate>(),
       [](Ref cell, const FaceTemplate& face) { cell[0]->text = face.name; });
  OnCloseEmotionPanel();
  RefreshInputDefLabel();
  OnRefresh();
}

void CPanelEmotion::OnRefresh() {
  m_wnd[Lines]->visible = m_wnd[Fewer]->active ? kMany : kFew;
  Fill(m_wnd[Lines], g_ChatLines.all, [](Ref row, const ChatLine& line) {
    row[0]->text = line.text;
    row[0]->color = line.isOwn ? Color(1) : Hex(0xffdc86);
  });
  const int count = int(g_ChatLines.all.size());
  ScrollTo(m_wnd[Lines], count);
  for (Ref row : m_wnd[Lines]->children)
    if (row->active && row->dataIndex == count - 1) Touch::bringToTop(row);
}

void CPanelEmotion::RefreshInputDefLabel() {
  m_wnd[Hint]->text = GameMessage(CheckTalkLimitCondition() ? "ChatInputDefLabel" : "ChatInputDefLabel1");
}

void CPanelEmotion::OnClickSend() {
  const std::string text = m_wnd[Message]->text;
  if (text.empty() || !CheckChat(CHAT_TYPE::World, text)) return;
  m_wnd[Message]->text = "";
  OnCloseEmotionPanel();
  SendWorldMessage(text);
  SendTalkWChannelOnceMsg();
}

void CPanelEmotion::OnOpenEmotionPanel() { m_wnd[FaceBox]->active = true; }
void CPanelEmotion::OnCloseEmotionPanel() { m_wnd[FaceBox]->active = false; }

void CPanelEmotion::OnClickEmotion() {
  if (auto face = Tapped<FaceTemplate>()) m_wnd[Message]->text += face->name;
}

void CPanelEmotion::PlayNormalChatTween() {
  const bool grows = m_wnd[More]->active;
  m_wnd[More]->active = !grows, m_wnd[Fewer]->active = grows;
  const float rise = grows ? kRise : -kRise;
  m_wnd[Board]->place.y -= rise;
  for (Control part : {Board, Lines}) m_wnd[part]->place.height += rise;
  OnRefresh();
}

void CPanelEmotion::OnAnnunciateStatuChange() { ChangeAnnunciateStatus(); }
