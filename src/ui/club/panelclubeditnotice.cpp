#include "ui/club/panelclubeditnotice.h"

#include "logic/clubmgr.h"
#include "network/msgclub.h"
#include "ui/chat/chat.h"

namespace {

enum Control { Notice };

}  // namespace

void CPanelClubEditNotice::OnOpen(Ref) {
  standard = m_wnd[Notice]->text;
  m_wnd[Notice]->text = g_ClubMgr.club.desc;
}

void CPanelClubEditNotice::ConfirmNotice() {
  ONCE(sending);
  const std::optional<std::string> clean = CleanInputValue(m_wnd[Notice]->text);
  if (!clean) return;
  m_wnd[Notice]->text = *clean;
  g_MsgClub.ChgClubNotice(clean->empty() ? standard : *clean).Then(m_wnd, [] {
    UIUtility::HidePanel("ClubEditNoticePanel");
  });
}
