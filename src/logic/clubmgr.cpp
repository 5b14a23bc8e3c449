/*
 * Holds the player's club, his membership and what members share, as server messages tell it piece
 * by piece, and works out what the day still allows him. SetClubData() replaces only the parts
 * that a message contains, so whoever needs a fresh start has to clear them first. Changes of jobs
 * keep the member list sorted and copy a new president into the club's record. SetClubZero() ends
 * it all and has the dungeon forget the club too.
 */
#include "logic/clubmgr.h"

#include <algorithm>
#include <cmath>

#include "data/constanttemplate.h"
#include "data/template/club_herochangecost.h"
#include "data/template/club_icon.h"
#include "data/template/club_level.h"
#include "data/template/club_prize.h"
#include "data/template/clubgift.h"
#include "lib/lookup.h"
#include "logic/clubdungeon.h"
#include "logic/clubwar.h"
#include "logic/functionopen.h"
#include "logic/hero.h"
#include "logic/promptmgr.h"
#include "logic/session.h"

CClubMgr g_ClubMgr;
CLEARED_AT_LOGIN(g_ClubMgr);

namespace {

const Prompt kClub("Club", [] {
  return IsFunctionOpened(ConstantTemplate.ClubLimitOpenLv) && g_ClubMgr.IsJoinClub() &&
         (g_ClubMgr.ChkExistPrize() || !g_ClubMgr.applications.empty() || g_ClubMgr.CanRoll() ||
          g_ClubMgr.CheckGift() || g_ClubDungeon.IsClubFBPrompt() || g_ClubWar.IsPrompt());
});

}  // namespace

// An unknown club has level 0, which is raised to 1 because a missing row would otherwise give the
// last one.
const club_level* ClubRecord::Level() const { return FindOrLast<club_level>(std::max(level, 1)); }

int ClubRecord::MostMembers() const { return Level() ? Level()->peoplenums : 0; }

std::string ClubRecord::BadgePath() const {
  auto* badge = Find<club_icon>(icon);
  return badge ? badge->icon : "";
}

bool ClubDice::IsOnTable() const {
  return std::ranges::any_of(faces, [](int face) { return face != 0; });
}

int ClubDice::Tops() const { return int(std::ranges::count(faces, kTop)); }

void CClubMgr::SetMembership(Json record) {
  me = record.As<ClubMembership>();
  // The server may tell only how long ago he joined. That ages, so it is turned into a moment at
  // once: at server time 10000, 3600 seconds ago becomes 6400.
  if (me.jointime <= 0) me.jointime = Time.GetServerTime() - me.time;
  // SetRollInfo() changes nothing if no dice were told, so the old game has to be emptied here.
  dice = {};
  SetRollInfo(record["rolldice"], record["rolldicetime"]);
  if (record["bigbox"]) bigBoxes = record["bigbox"].As<std::vector<Id>>();
  if (record["clubcoin"]) magicClubCoin = record["clubcoin"].Int();
}

// Each id fills the other only where that is 0; a known one is not overwritten.
void CClubMgr::KnowMembership() {
  if (!club.clubid) club.clubid = me.clubid;
  if (!me.clubid) me.clubid = club.clubid;
}

void CClubMgr::SetMyJob(int job) {
  me.job = job;
  // The president is set here directly because the member list may not contain the player yet, and
  // then SetMemberJob() would not reach the club's record.
  if (job == ClubJob::President)
    SetCaptain({.user_id = g_Hero.GetID(), .serverid = g_Hero.idservice, .name = g_Hero.GetName()});
  SetMemberJob(g_Hero.GetID(), job);
}

// The list of clubs, his applications, the waiting time and his coins are not touched.
void CClubMgr::SetClubZero() {
  me = {};
  club = {};
  dice = {};
  members.clear(), applications.clear(), investments.clear(), log.clear();
  gifts.clear(), bigBoxes.clear();
  g_ClubDungeon.ForgetClub();
}

bool CClubMgr::IsMyJoinTimeEnough() const {
  return IsJoinClub() && Time.GetServerTime() - me.jointime >= ConstantTemplate.ImpeachLessHour * 3600.0;
}

bool CClubMgr::IsClubLeaderOffTimeEnough() const {
  // If the president is not in the member list, nothing can be said of him and the answer is no.
  const ClubMember* leader = GetMember(club.captain);
  return leader && !leader->online &&
         leader->lastofftime >= ConstantTemplate.BeImpeachedLessHour * 86400.0;  // days, in spite of its name
}

void CClubMgr::SetClubEnterData(Json reply) {
  // SetClubData() leaves alone what the reply lacks, so old applications and an old waiting time
  // would stay without this.
  appliedTo.clear();
  mayJoin = {};
  SetClubData(reply);
}

void CClubMgr::SetClubData(Json reply) {
  if (reply["Info"]) club = reply["Info"].As<ClubRecord>();
  if (reply["List"]) clubs = reply["List"].As<std::vector<ClubRecord>>();
  if (reply["APPlyIDs"]) appliedTo = reply["APPlyIDs"].As<std::vector<Id>>();
  // The reply tells the time already waited: of 86400 seconds with 3600 gone, 82800 remain. A told
  // 0 means the full wait, unlike a missing value.
  if (auto since = reply["CoolTime"].AsNumber()) mayJoin = Timer(ConstantTemplate.clubReJoinTime - *since);
  if (reply["joinmsg"]) applications = reply["joinmsg"].As<ClubMembers>();
  if (reply["investmsg"]) investments = reply["investmsg"].As<std::vector<std::string>>();
  if (reply["LogList"]) log = reply["LogList"].As<std::vector<ClubLogEntry>>();
}

bool CClubMgr::IsApplyClub(Id id) const { return std::ranges::find(appliedTo, id) != appliedTo.end(); }

void CClubMgr::Sort(ClubMembers& all) {
  // The pair sorts upwards, so the fight is negated to put the strongest first. Job 1 with fight
  // 100 comes before job 2 with 900, and that before job 2 with 500.
  std::ranges::stable_sort(all, {},
                           [](const ClubMember& member) { return std::pair(member.job, -member.fight); });
}

void CClubMgr::SetMembers(ClubMembers all) {
  members = std::move(all);
  Sort(members);
  if (!members.empty() && members[0].job == ClubJob::President) SetCaptain(members[0]);
}

void CClubMgr::SetCaptain(const ClubMember& president) {
  club.captain = president.user_id;
  club.captainname = president.name;
  club.captainservicerid = president.serverid;
}

const ClubMember* CClubMgr::GetMember(Id player) const {
  auto member = std::ranges::find(members, player, &ClubMember::user_id);
  return member == members.end() ? nullptr : &*member;
}

void CClubMgr::SetMemberJob(Id player, int job) {
  for (ClubMember& member : members) {
    if (member.user_id != player) continue;
    member.job = job;
    if (job == ClubJob::President) SetCaptain(member);
  }
  // Sorting has to wait until the loop is over, as it moves the entries that the loop is going
  // through.
  Sort(members);
}

void CClubMgr::RemoveMember(Id player) {
  // The count drops only if somebody was really removed, so a repeated message does not lower it
  // again.
  if (std::erase_if(members, [player](const ClubMember& member) { return member.user_id == player; }))
    club.peoplenums = std::max(club.peoplenums - 1, 0);
}

std::int64_t CClubMgr::GetClubFight() const {
  std::int64_t sum = 0;
  // Each share is limited, so a negative fight takes nothing from the sum.
  for (const ClubMember& member : members)
    sum += std::clamp<std::int64_t>(member.fight, 0, std::int64_t(kMostNumber));
  return sum;
}

void CClubMgr::AddNewJoin(const ClubMember& applicant) {
  if (std::ranges::find(applications, applicant.user_id, &ClubMember::user_id) == applications.end())
    applications.push_back(applicant);
}

void CClubMgr::DelApplyById(Id player) {
  std::erase_if(applications, [player](const ClubMember& applicant) { return applicant.user_id == player; });
}

// Marks the industry as invested in, in spite of the name. Any number other than 1 and 2 counts as
// the third.
void CClubMgr::ResetMyInvest(int industry) {
  (industry == 1 ? me.it : industry == 2 ? me.server : me.house) = 1;
}

int CClubMgr::InvestedIn() const { return me.it ? 1 : me.server ? 2 : me.house ? 3 : 0; }

bool CClubMgr::IsBoxOpened(int box) const { return ValueAt(me.prize, box) != 0; }

bool CClubMgr::ChkExistPrize() const {
  // An empty `prize` means that the day's boxes have not been told yet, so nothing is prompted.
  if (!club.clubid || me.prize.empty()) return false;
  return !InvestedIn() || std::ranges::any_of(Rows<club_prize>(), [this](const club_prize& box) {
    return club.appoint >= box.appoint && !IsBoxOpened(box.pos);
  });
}

void CClubMgr::SetRollInfo(Json told, Json counters) {
  if (!told) return;
  auto numbers = told.As<std::vector<int>>();
  // A short list is filled up with zeros, so that the fixed places below exist.
  numbers.resize(9);
  // Counters 1 to 3 replace numbers 6 to 8: bought throws, repeated throws and games. Other places
  // are ignored.
  for (auto [place, number] : counters.As<std::map<int, int>>())
    if (place >= 1 && place <= 3) numbers[std::size_t(place) + 5] = number;
  for (std::size_t i = 0; i < dice.faces.size(); ++i)
    dice.faces[i] = std::clamp(numbers[i], 0, ClubDice::kTop);
  dice.bought = std::max(numbers[6], 0);
  dice.thrownAgain = std::max(numbers[7], 0);
  dice.games = std::max(numbers[8], 0);
}

/// Until the club is known, the highest level counts.
int CClubMgr::GamesLeft() const {
  auto* level = FindOrLast<club_level>(club.level);
  return level ? std::max(level->rolltime - dice.games, 0) : 0;
}

// Unlike in GamesLeft(), a club that is not known yet counts as level 1 here.
int CClubMgr::FreeThrowsLeft() const {
  return club.Level() ? std::max(club.Level()->rollagaintime - dice.thrownAgain, 0) : 0;
}

int CClubMgr::ThrowPrice() const {
  // The row is the number of the next purchase: after 2 bought throws it is row 3, and past the
  // end of the table the last price holds. The sum is made in 64 bits so that a huge count cannot
  // overflow.
  auto* price = FindOrLast<club_heroChangeCost>(dice.bought + 1LL);
  return price ? price->num : 0;
}

bool CClubMgr::CanRoll() const {
  return IsFunctionOpened(ConstantTemplate.ClubRollLimit) && IsJoinClub() && GamesLeft() > 0;
}

void CClubMgr::SetClubBoxGift(std::vector<ClubGiftBox> boxes) {
  gifts = std::move(boxes);
  std::ranges::stable_sort(gifts, std::greater{}, &ClubGiftBox::id);
}

/// What is more than the club's boxes hold is lost. Before the club is known they hold any number.
void CClubMgr::AddClubBoxGift(const ClubGiftBox& box) {
  if (const int most = MostGifts(); !box.id || (most && std::ssize(gifts) >= most)) return;
  gifts.push_back(box);
  // The list is moved out and comes back sorted, which puts the new box in its place by id.
  SetClubBoxGift(std::move(gifts));
}

int CClubMgr::MostGifts() const {
  auto* row = Find<ClubGift>(club.boxlv);
  return row ? row->boxlimit : 0;
}

void CClubMgr::ResetData() {
  me.it = me.server = me.house = 0;
  club.appoint = 0;
  // The entries are set to 0 and not erased, because ChkExistPrize() takes an empty map for one
  // that was never told.
  for (auto& [box, opened] : me.prize) opened = 0;
}
