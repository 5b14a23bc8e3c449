#include "ui/club/panelclubtips.h"

#include "data/gamemessage.h"
#include "network/msgclub.h"
#include "ui/club/clubcard.h"
#include "ui/lists.h"

namespace {

enum Control { Card, GiftLevel, Members };
constexpr int kJob = 5;

}  // namespace

void CClubTipsPanel::Watch(const ClubRecord& watched) {
  ONCE(asking);
  g_MsgClub.WacthClubMemeroys(watched.clubid).ThenShow([this, watched](const Json& reply) {
    if (!reply["clubinfo"] || reply["ClubID"].Int() != watched.clubid) return;
    club = watched;
    members.clear();
    reply["clubinfo"].ForEach([this](std::string_view, Json row) {
      members.push_back(row.As<ClubMember>());
      members.back().fight = row["nTotalFight"].Int();
    });
    CClubMgr::Sort(members);
    UIUtility::ShowPanel("ClubTipsPanel");
  });
}

void CClubTipsPanel::OnOpen(Ref) {
  ClubCard::Show(m_wnd[Card], club);
  m_wnd[GiftLevel]->text = GameMessage("ClubGiftName", club.boxlv);
  Fill(m_wnd[Members], members, [](Ref row, const ClubMember& member) {
    ShowMember(row, member);
    row[kJob]->text = GameMessageAt("ClubJobNames", member.job);
  });
}
