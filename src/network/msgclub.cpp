/*
 * Carries the club's business between the player and g_ClubMgr. Each request names an action and
 * its keys, and Process sorts replies and pushes by action into the club's record, members,
 * applications, gifts and dice. Changes of jobs go through helpers: OnJobChange for what the
 * player did to somebody, OnMyJobChange for what was done to him, and OnImpeachment for news that
 * may concern both.
 */
#include "network/msgclub.h"

#include "data/gamemessage.h"
#include "logic/clubdungeon.h"
#include "logic/clubmgr.h"
#include "logic/hero.h"
#include "ui/club/panelclub.h"
#include "ui/club/panelclubjoincreate.h"

namespace {

/// Answers about several players may come in any order.
auto Means(Id player) {
  // A reply without "targetid" fits any player, so only one that names somebody else is passed
  // over. With requests for 7 and 9 under way, the answer for 9 does not settle the one for 7.
  return [player](const Json& reply) { return !reply["targetid"] || reply["targetid"].Int() == player; };
}

}  // namespace

Request& CMsgClub::GetClubData() {
  // Two different replies settle this: the player's own club as MYCLUBINFO, or a "List". A
  // CLUBENTER without a list does not, so the asker goes on waiting for one of them. IsOwnClub
  // tells him which one came.
  return Ask(CLUBENTER).AlsoAnsweredBy(MYCLUBINFO).AnsweredIf([](const Json& reply) {
    return IsOwnClub(reply) || reply["List"];
  });
}

bool CMsgClub::IsOwnClub(const Json& reply) { return reply["Action"].Int() == MYCLUBINFO; }

Request& CMsgClub::CreateClub(const std::string& name, int icon) {
  return Ask(CLUBCREATE, "uid", g_Hero.GetID(), "name", name, "icon", icon);
}
Request& CMsgClub::JoinClubById(Id club) { return Ask(JOINCLUB, "clubid", club); }
Request& CMsgClub::CancelJoinClubById(Id club) { return Ask(CANCELJOINCLUB, "clubid", club); }
Request& CMsgClub::QuickJoinClub() { return Ask(QUICKJOIN); }
Request& CMsgClub::QuitClub() { return Ask(EXITCLUB); }
Request& CMsgClub::WacthClubMemeroys(Id club) { return Ask(ClubWatchMemeroys, "clubid", club); }

Request& CMsgClub::GetClubMember() { return Ask(LOADMEMBERINFO); }
Request& CMsgClub::ChgTheClubName(const std::string& name) { return Ask(CHGCLUBNAME, "name", name); }
Request& CMsgClub::ChgClubNotice(const std::string& text) { return Ask(EDTNOTICE, "desc", text); }
Request& CMsgClub::UplevTheClub() { return Ask(UPLEVCLUB); }
Request& CMsgClub::ChgTheSetting(int limitlevel, int needapply) {
  return Ask(CHGCLUBSETTING, "limitlevel", limitlevel, "needapply", needapply);
}
Request& CMsgClub::SetNewJob(Id player, int job, Id server) {
  return Ask(SETJOB, "targetid", player, "job", job, "serverid", server).AnsweredIf(Means(player));
}
Request& CMsgClub::AgreeJoinClub(Id player) {
  return Ask(AGREEJOIN, "targetid", player).AnsweredIf(Means(player));
}
Request& CMsgClub::RefuseJoinClub(Id player) { return Ask(REFUSEJOIN, "targetid", player); }
Request& CMsgClub::QusetLog() { return Ask(CLUBLOG); }
Request& CMsgClub::RequestClubImpeach(Id leader) { return Ask(ClubImpeach, "leaderid", leader); }

Request& CMsgClub::InvestTheIndustry(int industry) { return Ask(INVESTINDUSTRY, "type", industry); }
Request& CMsgClub::GetRewardByTYpe(int box) { return Ask(GETINVESTREWARD, "pos", box); }

Request& CMsgClub::Roll() { return Ask(ROLL_DICE); }
Request& CMsgClub::RollAgain() { return Ask(ROLL_AGAIN); }
Request& CMsgClub::GetRollPrize() { return Ask(ROLL_PRIZE); }

Request& CMsgClub::GetClubGiftBox(Id gift) { return Ask(CLUBGIFTSMALLBOXOPEN, "id", gift); }
Request& CMsgClub::GetClubGiftPersent() { return Ask(CLUBGIFTVIGBOXOPEN); }
Request& CMsgClub::ClickOneKeyBoxOpen() { return Ask(CLUBGIFTONEKEYBOX); }

void CMsgClub::OnNewDay() { g_ClubMgr.ResetData(); }

void CMsgClub::Process(const Json& reply) {
  ClubRecord& club = g_ClubMgr.club;
  // Only CHGCLUBNAME and SETJOB look at this; AGREEJOIN compares "ret" with codes of its own.
  const bool isDone = reply["ret"].Int() == 0;
  switch (reply["Action"].Int()) {
    case CLUBENTER:
      if (reply["List"]) g_ClubMgr.SetClubEnterData(reply);
      break;
    case MYCLUBINFO:
      g_ClubMgr.SetClubData(reply);
      // JOINMSG and CLUBLOG fill the club by SetClubData as well, but only this reply, and only
      // with "Info", settles whether the player is a member.
      if (reply["Info"]) g_ClubMgr.KnowMembership();
      break;
    case JOINMSG:
    case CLUBLOG: g_ClubMgr.SetClubData(reply); break;
    case INFOOFME:
      // The player's own record is the first of the list. Both managers need it, as each keeps the
      // membership for itself.
      if (const Json mine = reply["Info"][0]) {
        g_ClubMgr.SetMembership(mine);
        g_ClubDungeon.SetMembership(mine);
      }
      break;
    case ADDONEPEOPLE:
      g_PanelClubJoinCreate.OnJoinReturn(reply[reply["clubname"] ? "clubname" : "name"].Text());
      break;
    case EXITCLUB: g_PanelClub.OnLeft(); break;
    case LOADMEMBERINFO: g_ClubMgr.SetMembers(reply["List"].As<ClubMembers>()); break;
    case MEMBERINFOCHG: Take(reply["UserData"], "bigbox", g_ClubMgr.bigBoxes); break;
    case CHGCLUBNAME:
      if (isDone) Take(reply, "name", club.name);
      break;
    case EDTNOTICE: Take(reply, "desc", club.desc); break;
    case CHGCLUBSETTING:
      Take(reply, "limitlevel", club.limitlevel);
      Take(reply, "needapply", club.needapply);
      break;
    case INVESTINDUSTRY: g_ClubMgr.ResetMyInvest(reply["type"].As<int>()); break;
    case GETINVESTREWARD: g_ClubMgr.me.prize[reply["pos"].As<int>()] = 1; break;
    case SETJOB:
      if (isDone) OnJobChange(reply);
      break;
    case AGREEJOIN:
      // Two results end an application: the player was taken in, or is in another club. With any
      // other it stays in the list.
      if (const auto ret = reply["ret"].Int(); ret == kTakenIn || ret == kInAnother)
        g_ClubMgr.DelApplyById(reply["targetid"].Int());
      break;
    case CAP_ADDONE:
      if (reply["joinmsg"][0]) g_ClubMgr.AddNewJoin(reply["joinmsg"][0].As<ClubMember>());
      break;
    case CAP_DELONE: g_ClubMgr.DelApplyById(reply["uid"].Int()); break;
    case CAP_OUTMEMBER: OnMyJobChange(reply); break;
    case RESETCLUB: g_ClubMgr.ResetData(); break;
    case ROLL_INFO: g_ClubMgr.SetRollInfo(reply["rolldice"], reply["rolldicetime"]); break;
    case ROLL_PRIZE: g_ClubMgr.dice.faces = {}; break;
    case ClubImpeach: OnImpeachment(reply); break;
    case CLUBGIFTSMALLBOXOPEN:
      // An id that is not in the list removes nothing, so a repeated answer changes nothing more.
      std::erase_if(g_ClubMgr.gifts,
                    [id = reply["id"].Int()](const ClubGiftBox& box) { return box.id == id; });
      break;
    case CLUBGIFTSMALLBOXOPENRETURN:
      Take(reply, "boxid", club.boxid);
      Take(reply, "boxlv", club.boxlv);
      Take(reply, "boxexp", club.boxexp);
      Take(reply, "keyexp", club.keyexp);
      break;
    case CLUBGIFTLOGINDATA:
      if (reply["Info"]) g_ClubMgr.SetClubBoxGift(reply["Info"].As<std::vector<ClubGiftBox>>());
      break;
    case CLUBGIFTONEKEYBOX: g_ClubMgr.gifts.clear(); break;
    case CLUBPERSETYBOXDATA: g_ClubMgr.bigBoxes.push_back(reply["boxid"].Int()); break;
    case ClubAddBOXIDONE:
      if (reply["Info"]) g_ClubMgr.AddClubBoxGift(reply["Info"].As<ClubGiftBox>());
      break;
  }
}

/// The player has given somebody another job. There is one president: who makes another one, is none.
void CMsgClub::OnJobChange(const Json& reply) {
  const Id target = reply["targetid"].Int();
  const int job = reply["job"].As<int>();
  // Expelled is no job to be stored: the member leaves the list instead, and the lines below are
  // not reached.
  if (job == ClubJob::Expelled) return g_ClubMgr.RemoveMember(target);
  g_ClubMgr.SetMemberJob(target, job);
  if (job == ClubJob::President) g_ClubMgr.SetMyJob(ClubJob::Normal);
}

/// Somebody has given the player another job.
void CMsgClub::OnMyJobChange(const Json& reply) {
  const int job = reply["job"].As<int>();
  if (job != ClubJob::Expelled) return g_ClubMgr.SetMyJob(job);
  // Falls back on the captain's name if the reply has none, so the club's record must still be
  // filled when this runs.
  g_PanelClub.OnOutReturn(reply["name"] ? reply["name"].Text() : g_ClubMgr.club.captainname);
}

/// With "myid" the news are about others alone.
void CMsgClub::OnImpeachment(const Json& reply) {
  const Id me = g_Hero.GetID();
  // Applies one member's new job, and returns whether it made the player president. A user id of 0
  // changes nothing and gives false, so a reply may leave out one of the two members.
  auto change = [me](Json member) {
    const Id player = member["user_id"].Int();
    const int job = member["job"].As<int>();
    if (!player) return false;
    if (player != me) g_ClubMgr.SetMemberJob(player, job);
    else g_ClubMgr.SetMyJob(job);
    return player == me && job == ClubJob::President;
  };
  if (reply["myid"]) {
    const Json other = reply["otherinfo"];
    // News of this kind that name the player after all, in either place, are dropped whole; his
    // own job changes only by the path below.
    if (reply["myid"].Int() == me || other["user_id"].Int() == me) return;
    if (other && other["job"].Int() == ClubJob::Expelled) g_ClubMgr.RemoveMember(other["user_id"].Int());
    else change(other);
    return;
  }
  // Each result gets its own variable so that both changes are made. Written into the condition,
  // the second call would be skipped whenever the first returns true.
  const bool byMine = change(reply["myinfo"]), byOther = change(reply["otherinfo"]);
  if ((byMine || byOther) && reply["session"].Int() == 1) Tell("ClubImpeachSucc");
}
