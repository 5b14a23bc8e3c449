/*
 * Follows the health of the bosses, the boxes taken from them and the player's challenges, and
 * decides from these what is open or waits to be claimed. The floor where the club fights and
 * those it has passed are kept in g_ClubMgr.club, which this code reads and also moves on. Reports
 * about a boss that is not yet in `floors` are dropped, so the floors have to be filled first.
 */
#include "logic/clubdungeon.h"

#include "data/constanttemplate.h"
#include "data/template/club_stage.h"
#include "host/scripthelp.h"
#include "lib/lookup.h"
#include "logic/clubmgr.h"
#include "logic/functionopen.h"
#include "logic/hero.h"
#include "logic/session.h"

CClubDungeon g_ClubDungeon;
CLEARED_AT_LOGIN(g_ClubDungeon);

namespace {

double Interval() { return ConstantTemplate.ClubFBChallegTimeCD * 3600.0; }

}  // namespace

double SecondsUntilHour(int hour) {
  const std::tm now = ScriptHelp::LocalTime(Time.GetServerTime());
  // At 20:30:15 and for hour 22 this is 7200 - 1800 - 15 = 5385 seconds.
  const double left = (hour - now.tm_hour) * 3600.0 - now.tm_min * 60 - now.tm_sec;
  // Clocks may be put forward or back until then.
  const std::tm then = ScriptHelp::LocalTime(Time.GetServerTime() + left);
  // If clocks go forward by an hour in between, the later offset is greater by 3600 and the wait
  // gets that much shorter.
  return left + double(now.tm_gmtoff - then.tm_gmtoff);
}

const club_stage* CClubDungeon::RowOf(int floor, int boss) {
  return FindBy<&club_stage::chapter, &club_stage::stagetype>(floor, boss);
}

int CClubDungeon::LastFloor() {
  int last = 0;
  for (const club_stage& row : Rows<club_stage>()) last = std::max(last, row.chapter);
  return last;
}

const ClubBoss* CClubDungeon::Find(int floor, int boss) const {
  auto* bosses = Lookup(floors, floor);
  return bosses ? Lookup(*bosses, boss) : nullptr;
}

// Bosses of health 1, 0.5 and 0 give 0.34 + 0.165 = 0.505. Unknown bosses are left out of both
// sums. The sums are equal when nothing is known (0 and 0) or when every known boss is whole, and
// both cases count as a full floor. Thus IsFloorDone() is false for a floor without known bosses.
double CClubDungeon::GetFBChapterProgress(int floor) const {
  constexpr double kWeights[] = {0.34, 0.33, 0.33};
  double left = 0, all = 0;
  for (int boss = 1; boss <= kBosses; ++boss) {
    const ClubBoss* known = Find(floor, boss);
    if (!known) continue;
    left += kWeights[boss - 1] * known->Health();
    all += kWeights[boss - 1];
  }
  return left == all ? 1 : left;
}

bool CClubDungeon::IsFloorDone(int floor) const { return GetFBChapterProgress(floor) <= 0; }

bool CClubDungeon::IsChapterOpen(int floor) const {
  return floor == g_ClubMgr.GetFBChapter() || ValueAt(g_ClubMgr.club.ChapterInfo, floor);
}

void CClubDungeon::SetOtherSummaryData(int floor, int boss, Json told) {
  if (!Find(floor, boss)) return;
  Read(told["hp"], floors[floor][boss].hp);
  Read(told["killer"], floors[floor][boss].killer);
  // Only the current floor moves the club on, so a late report about a floor already left does not
  // advance it twice. The last floor is never left.
  if (floor != g_ClubMgr.club.chapter || !IsFloorDone(floor) || floor >= LastFloor()) return;
  g_ClubMgr.club.ChapterInfo[floor] = 1;
  ++g_ClubMgr.club.chapter;
}

/// `prizes` tells by reward who has taken a box: his name, his id, and its place.
void CClubDungeon::AddPrize(int floor, int boss, Json prizes) {
  if (!Find(floor, boss)) return;
  ClubBoss& dead = floors[floor][boss];
  for (const auto& [reward, claim] : prizes.As<std::map<Id, JsonValue>>()) {
    const Json told = claim;
    const int place = told[2].As<int>();
    // Both maps get the same claim, and as they hold sets, a claim that is told twice counts once.
    dead.name[reward].emplace(told[0].Text(), place);
    dead.gainprize[reward].emplace(told[1].Int(), place);
  }
}

Id CClubDungeon::GetMyClaimRewardByType(int floor, int boss) const {
  if (const ClubBoss* dead = Find(floor, boss))
    for (const auto& [reward, claims] : dead->gainprize)
      for (auto [player, place] : claims)
        if (player == g_Hero.GetID()) return reward;
  return 0;
}

bool CClubDungeon::IsFbChapterPrompt(int floor) const {
  for (int boss = 1; boss <= kBosses; ++boss)
    if (auto* known = Find(floor, boss); known && known->IsDead() && !GetMyClaimRewardByType(floor, boss))
      return true;
  return false;
}

// Floors below the current one count as done without a look at their bosses. With the club on
// floor 4, floors 1 to 3 are ready unless claimed, floor 4 only once its bosses are dead, and
// floor 5 is not.
bool CClubDungeon::IsRewardReady(int floor) const {
  const int now = g_ClubMgr.GetFBChapter();
  return !claimed.contains(floor) && (floor < now || (floor == now && IsFloorDone(floor)));
}

bool CClubDungeon::IsClubFBPrompt() const {
  if (!IsFunctionOpened(ConstantTemplate.ClubStageLimit)) return false;
  if (challenges > 0) return true;
  for (int floor = 1; floor <= LastFloor(); ++floor)
    if (IsRewardReady(floor) || (IsChapterOpen(floor) && IsFbChapterPrompt(floor))) return true;
  return false;
}

void CClubDungeon::SetMembership(Json record) {
  // The server sends either one floor or a list of them. Both are added to what is known already.
  const Json rewards = record["chapterprize"];
  if (rewards.AsNumber()) claimed.insert(rewards.As<int>());
  else claimed.merge(rewards.As<std::set<int>>());
  for (int boss = 1; boss <= kBosses; ++boss)
    if (Json team = record["layout" + std::to_string(boss)]) teams[boss] = team.As<TeamLayout>();
}

// Not a mere getter: it starts the timer if none runs and passes `challenges` on to be raised.
// After closing time it returns before touching either.
double CClubDungeon::CountDownChallenge() {
  if (SecondsUntilHour(kClosingHour) <= 0) return 0;
  if (!back.next) back.next = Timer(Interval());
  back.Return(challenges, kMostWhole, Interval());
  return back.next->Left();
}

void CClubDungeon::SetChallengeTime(int left, double seconds) {
  challenges = std::max(left, 0);
  back.next.reset();
  if (seconds > 0) back.next = Timer(seconds);
}

/// The floors below stay as they are. The next challenge is awaited from the first look on.
void CClubDungeon::ResetFBData() {
  constexpr double kDay = 86400;
  if (!g_ClubMgr.IsJoinClub()) return;
  SetChallengeTime(ConstantTemplate.MaxClubFBChalle, 0);
  reset = Timer(kDay);
  // Killer and boxes are forgotten along with the damage. At least 1 health is given, so that a
  // boss whose maximum is unknown counts as alive and whole instead of dead.
  for (auto& [kind, boss] : floors[g_ClubMgr.GetFBChapter()])
    boss = {std::max<std::int64_t>(boss.MaxHp, 1), boss.MaxHp};
  for (auto& [floor, passed] : g_ClubMgr.club.ChapterInfo) passed = 0;
}

void CClubDungeon::ForgetClub() {
  floors.clear(), claimed.clear(), ranking.clear();
  reset = {};
}
