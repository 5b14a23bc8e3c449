// The hall's members. Who ranks higher may give another job, or expel.
#include "data/constanttemplate.h"
#include "data/gamemessage.h"
#include "lib/text.h"
#include "logic/clubwar.h"
#include "logic/hero.h"
#include "network/msgclub.h"
#include "ui/club/clubcard.h"
#include "ui/club/panelclubhall.h"
#include "ui/cost.h"
#include "ui/countdown.h"
#include "ui/lists.h"

namespace {

enum MemberControl { Job = 5, Contribution, Presence, BtnJob, BtnImpeach };

bool IsBelowMe(const ClubMember& member) {
  return g_ClubMgr.me.job <= ClubJob::VicePresident && g_ClubMgr.me.job < member.job;
}

/// Nobody is expelled while his club needs him.
bool MayExpel() {
  if (g_ClubWar.IsClubWarOpen()) Tell("ClubWar_OutClub_Notice");
  return !g_ClubWar.IsClubWarOpen();
}

void DrawMember(Ref row, const ClubMember& member) {
  const bool isHere = member.online || member.user_id == g_Hero.GetID();
  ShowMember(row, member);
  row[Job]->text = GameMessageAt("clubJobName", member.job);
  row[Contribution]->text = std::to_string(member.contribute);
  row[Presence]->text = isHere ? GameMessage("clubOnline") : TimeAgo(member.lastofftime, kClubAgo);
  row[BtnJob]->active = IsBelowMe(member);
  row[BtnImpeach]->active = member.job == ClubJob::President && g_ClubMgr.me.job != ClubJob::President;
}

std::string NewJobText(const std::string& name, int job, int ret) {
  if (ret == 1) return GameMessageAt("clubSetJobFail", job);
  if (ret == 2) return GameMessage("clubMemberNoeExist");
  if (ret) return GameMessage("clubSetJobFail2");
  if (job == ClubJob::Expelled) return GameMessage("clubOutMemberSucc", name);
  return GameMessage("clubSetJobSucc", name, GameMessageAt("clubJobName", job));
}

}  // namespace

void CPanelClubHall::DrawMembers() { Fill(m_wnd[Members], g_ClubMgr.members, DrawMember); }

void CPanelClubHall::ShowMembers() { g_MsgClub.GetClubMember(); }

void CPanelClubHall::ChgMemberJob() {
  auto member = Tapped<ClubMember>();
  if (!member) return;
  chosen = member->user_id;
  for (int job = ClubJob::President; job <= ClubJob::Normal; ++job) {
    Ref toggle = m_wnd[FirstJob + job - 1];
    toggle->enabled = g_ClubMgr.me.job == ClubJob::President || job > g_ClubMgr.me.job;
    toggle->grey = !toggle->enabled;
    if (job == member->job) toggle->Switch(true);
  }
  ShowBox(JobBox);
}

void CPanelClubHall::ChgJob() {
  int job = ClubJob::President;
  while (job <= ClubJob::Normal && !m_wnd[FirstJob + job - 1]->on) ++job;
  const ClubMember* member = g_ClubMgr.GetMember(chosen);
  if (job > ClubJob::Normal || !member) return CloseBox();
  if (job != ClubJob::President) return SetJob(job);
  AskInDialog(
      GameMessage("clubSetJobOne", WithoutMarkup(member->name)), [this, job] { SetJob(job); },
      MessageBoxButtonTypes::OKCancel);
}

void CPanelClubHall::OutClub() {
  const ClubMember* member = g_ClubMgr.GetMember(chosen);
  if (!MayExpel() || !member) return;
  AskInDialog(
      GameMessage("clubOutSomeone", WithoutMarkup(member->name)),
      [this] {
        if (MayExpel()) SetJob(ClubJob::Expelled);
      },
      MessageBoxButtonTypes::OKCancel);
}

/// While he has thought about it, either of both may have got another job.
void CPanelClubHall::SetJob(int job) {
  ONCE(asking);
  const ClubMember* member = g_ClubMgr.GetMember(chosen);
  if (m_wnd) CloseBox();
  if (!member) return;
  if (!IsBelowMe(*member) || (job == ClubJob::President && g_ClubMgr.me.job != ClubJob::President))
    return Tell("clubSetJobFail2");
  g_MsgClub.SetNewJob(chosen, job, member->serverid).Then([name = member->name, job](const Json& reply) {
    MessageBoxPanel::ShowMessage(NewJobText(WithoutMarkup(name), job, reply["ret"].As<int>()));
  });
}

void CPanelClubHall::OnClickImpeach() {
  if (!g_ClubMgr.IsClubLeaderOffTimeEnough())
    return Tell("ClubBeImpeachedLessTime", ConstantTemplate.BeImpeachedLessHour);
  if (!g_ClubMgr.IsMyJoinTimeEnough()) return Tell("ClubImpeachLessTime", ConstantTemplate.ImpeachLessHour);
  MessageBoxPanel::Show(
      GameMessage("ClubImpeachDesc", ConstantTemplate.ImpeachDiamond), GameMessage("ClubImpeachTitle"),
      MessageBoxButtonTypes::OKCancel, [](auto button) {
        if (button == MessageBoxResultTypes::OK && Cost().Diamonds(ConstantTemplate.ImpeachDiamond).Pay())
          g_MsgClub.RequestClubImpeach(g_ClubMgr.club.captain);
      });
}
