#include "ui/club/panelclubhall.h"

#include "data/gamemessage.h"
#include "data/template/club_level.h"
#include "network/msgclub.h"
#include "ui/chat/chat.h"
#include "ui/club/clubcard.h"
#include "ui/club/panelclubtips.h"
#include "ui/cost.h"
#include "ui/countdown.h"
#include "ui/lists.h"

namespace {

enum LogControl { What, Ago };
constexpr int kRenaming = 300;  // diamonds

/// The level after the club's own. Without one the player reads that.
const club_level* NextLevel() {
  auto* next = Find<club_level>(g_ClubMgr.club.level + 1LL);
  if (!next) Tell("clubMaxLv");
  return next;
}

}  // namespace

void CPanelClubHall::OnOpen(Ref) {
  CloseBox();
  ShowApplyPanel(false);
}

void CPanelClubHall::Draw() {
  ShowClub();
  Fill(m_wnd[Clubs], g_ClubMgr.clubs, ClubCard::Show);
  Fill(m_wnd[Log], g_ClubMgr.log, [](Ref row, const ClubLogEntry& entry) {
    row[What]->text = entry.dowhat;
    row[Ago]->text = TimeAgo(entry.time, kClubAgo);
  });
  DrawMembers();
  DrawApplicants();
}

void CPanelClubHall::ShowClub() {
  const ClubRecord& club = g_ClubMgr.club;
  ClubCard::Show(m_wnd[Card], club);
  m_wnd[Card][ClubCard::Members]->text = Format("%d/%d", club.peoplenums, club.MostMembers());
  m_wnd[ClubId]->text = std::to_string(club.clubid);
  m_wnd[Money]->text = std::to_string(club.clubmoney);
  m_wnd[Rank]->text = club.rank ? std::to_string(club.rank) : GameMessage("clubNone");
  m_wnd[Fight]->text = std::to_string(g_ClubMgr.GetClubFight());
  m_wnd[Notice]->text = NoticeOf(club);
  m_wnd["NoticeTitle"]->active = !m_wnd[Notice]->text.empty();
  m_wnd[Captain]->active = g_ClubMgr.me.job == ClubJob::President;
}

void CPanelClubHall::CloseBox() { ShowBox(About); }

void CPanelClubHall::ShowBox(Control box) {
  for (Control other : {LevelUpBox, RenameBox, LogBox, JobBox, SettingBox})
    m_wnd[other]->active = other == box;
}

void CPanelClubHall::OnClickUpClub() {
  const ClubRecord& club = g_ClubMgr.club;
  auto* next = NextLevel();
  if (!next) return;
  m_wnd[Levels]->text = Format("%d → %d", club.level, next->level);
  m_wnd[Caps]->text = Format("%d → %d", club.MostMembers(), next->peoplenums);
  m_wnd[Price]->text = Format("%d/%d", club.clubmoney, next->needmoney);
  ShowBox(LevelUpBox);
}

void CPanelClubHall::ConfirmUpLevClub() {
  ONCE(asking);
  auto* next = NextLevel();
  if (!next) return;
  if (g_ClubMgr.club.clubmoney < next->needmoney) return Tell("clubUplevNoMoney");
  g_MsgClub.UplevTheClub().Then(m_wnd, [this] {
    constexpr int kEffect = 23103117, kSound = 78;
    Tell("clubLvUp", g_ClubMgr.club.level);
    CloseBox();
    UIEffect::PlayAt(kEffect, 0, 0);
    SoundManager::Play2DSound(kSound);
  });
}

void CPanelClubHall::ShowEdtNameInfo() {
  m_wnd[NewName]->text = "";
  ShowBox(RenameBox);
}

void CPanelClubHall::ConfirmChgClubName() {
  ONCE(asking);
  const std::string name = m_wnd[NewName]->text;
  if (CheckInputValueIsIllegal(name) || !Cost().Diamonds(kRenaming).Pay()) return;
  if (name == g_ClubMgr.club.name) return Tell("clubNameIsNow");
  g_MsgClub.ChgTheClubName(name).Then(m_wnd, [this](const Json& reply) {
    if (const int ret = reply["ret"].As<int>()) return MessageBoxPanel::ShowMessage(BadClubName(ret));
    CloseBox();
  });
}

void CPanelClubHall::OpenEdtNotice() { UIUtility::ShowPanel("ClubEditNoticePanel"); }

void CPanelClubHall::OnClickShowLog() {
  ONCE(asking);
  g_MsgClub.QusetLog().ThenShow(m_wnd, [this] { ShowBox(LogBox); });
}

void CPanelClubHall::OnClickQuitClub() {
  MessageBoxPanel::Show(GameMessage("clubExitLabel"), GameMessage("clubExitTitle"),
                        MessageBoxButtonTypes::OKCancel, [](auto button) {
                          if (button == MessageBoxResultTypes::OK) g_MsgClub.QuitClub();
                        });
}

void CPanelClubHall::OnClickListItem() {
  if (auto club = Tapped<ClubRecord>()) g_ClubTipsPanel.Watch(*club);
}
