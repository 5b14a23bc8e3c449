#include "ui/clubwar/panelclubwarchat.h"

#include "data/gamemessage.h"
#include "lib/text.h"
#include "network/msgchat.h"
#include "ui/chat/chat.h"
#include "ui/lists.h"

namespace {

enum Control { Lines, Typed, Faces, FaceBox, Barrage };

}  // namespace

std::string TextOf(const ClubWarMessage& line) {
  return GameMessage("ClubWar_Barrage", WithoutMarkup(line.name),
                     WithoutMarkup(ScriptHelp::ReplaceHideWords(line.message)));
}

void CPanelClubWarChat::OnOpen(Ref) {
  ShowFaces(m_wnd[Faces]);
  OnCloseEmotion();
}

void CPanelClubWarChat::Draw() {
  m_wnd[Barrage]->on = g_ClubWar.m_isShowBarrage;
  FillToNewest(m_wnd[Lines], g_ClubWar.m_talkMsg, [](Ref row, const ClubWarMessage& line) {
    row[0]->text = (line.vip > 0 ? Format("[ffd400]VIP%d[-] ", line.vip) : "") + TextOf(line);
  });
}

void CPanelClubWarChat::OnOpenEmotion() { m_wnd[FaceBox]->active = true; }
void CPanelClubWarChat::OnCloseEmotion() { m_wnd[FaceBox]->active = false; }
void CPanelClubWarChat::OnClickEmotion() { TypeTappedFace(m_wnd[Typed]); }

void CPanelClubWarChat::OnClickBarrage() {
  g_ClubWar.m_isShowBarrage = !g_ClubWar.m_isShowBarrage;
  DrawWindows();
}

/// The line comes back from the server, for him as for the others.
void CPanelClubWarChat::OnClickSend() {
  const std::string text = std::exchange(m_wnd[Typed]->text, "");
  if (text.empty()) return;
  OnCloseEmotion();
  g_MsgChat.SendClubWarChat(text);
}
