#include "logic/clubwar.h"

#include <numeric>

#include "data/constanttemplate.h"
#include "data/template/club_war.h"
#include "lib/lookup.h"
#include "logic/clubmgr.h"
#include "logic/functionopen.h"
#include "logic/hero.h"
#include "logic/promptmgr.h"
#include "logic/session.h"

CClubWar g_ClubWar;
CLEARED_AT_LOGIN(g_ClubWar);

namespace {

const Prompt kWar("ClubWar", [] { return g_ClubWar.IsPrompt(); });
const Prompt kWarInCity("ClubWarBub", [] {
  return IsFunctionOpened(ConstantTemplate.ClubLimitOpenLv) && g_ClubMgr.IsJoinClub() && g_ClubWar.IsPrompt();
});
const Prompt kNews("ClubNewReport", [] { return g_ClubWar.m_newReportRed; });

double Sum(const std::vector<double>& numbers) {
  return std::accumulate(numbers.begin(), numbers.end(), 0.0);
}

/// As it is told with a date of arrival instead of the seconds left.
ClubWarRole RoleAt(Json record, double then) {
  auto role = record.As<ClubWarRole>();
  role.SetWay(record["endtime"].Number() - then);
  return role;
}

}  // namespace

double ClubWarRole::Progress() const {
  auto* from = Find<club_war>(lastbattleid);
  const double whole = std::max<double>(from ? from->GetMoveTime(battleid) : 0, wayTime);
  return whole > 0 ? std::clamp(1 - arrival.Left() / whole, 0.0, 1.0) : 1;
}

void ClubWarRole::SetWay(double seconds) {
  wayTime = std::max(seconds, 0.0);
  arrival = Timer(wayTime);
}

void ClubWarRole::Update(Json told) {
  Read(told["BattleID"], battleid);
  Merge(*this, told);
  Merge(*this, told["Model"]);
  if (told["RemainTime"]) SetWay(told["RemainTime"].Number());
}

double ClubWarFighter::Left() const { return Sum(LeftHps); }
double ClubWarFighter::Whole() const { return Sum(OldHps); }

bool CClubWar::IsClubWarOpen() const {
  constexpr int kOpen = 2;
  return m_situationType == kOpen && !end.IsOver();
}

bool CClubWar::IsJoinTimeEnough() const {
  return Time.GetServerTime() - g_ClubMgr.me.jointime >= ConstantTemplate.CLUBWAR_LIMIT_CLUB_HOUR * 3600.0;
}

bool CClubWar::IsPrompt() const {
  return IsClubWarOpen() && g_ClubMgr.GetClubLevel() >= ConstantTemplate.CLUBWAR_LIMIT_CLUB_LV &&
         IsJoinTimeEnough();
}

void CClubWar::ClearData() {
  const bool isNew = m_newReportRed;
  *this = {};
  m_newReportRed = isNew;
}

/// In the same stronghold he stays on his side, which the record may not tell.
void CClubWar::SetMyRoleInfo(Json record, double then) {
  const ClubWarRole before = m_myRoleInfo.value_or(ClubWarRole());
  m_myRoleInfo = RoleAt(record, then);
  if (m_myRoleInfo->IsInside(before.battleid) && !record["camp"]) m_myRoleInfo->camp = before.camp;
}

void CClubWar::SetOtherRoleInfo(Json records, double then) {
  m_otherRoleInfo.clear();
  records.ForEach([&](std::string_view, Json record) {
    if (const Id player = record["user_id"].Int(); player != g_Hero.uid)
      m_otherRoleInfo[player] = RoleAt(record, then);
  });
}

void CClubWar::UpdateRole(Id player, Json told) {
  if (player != g_Hero.uid) m_otherRoleInfo[player].Update(told);
  else if (m_myRoleInfo) m_myRoleInfo->Update(told);
}

/// The stronghold knows neither his looks nor his score: they stay.
void CClubWar::Arrive(Json told) {
  const Id player = told["user_id"].Int();
  AddBuildingDetail(told);
  if (player != g_Hero.uid) return void(m_otherRoleInfo.erase(player));
  if (!m_myRoleInfo) m_myRoleInfo.emplace();
  m_myRoleInfo->Update(told);
  m_myRoleInfo->SetWay(0);
}

const ClubWarRole* CClubWar::GetRoleInfo(Id player) const {
  if (player == g_Hero.uid) return m_myRoleInfo ? &*m_myRoleInfo : nullptr;
  return Lookup(m_otherRoleInfo, player);
}

void CClubWar::ClearAllRoleInfo() {
  m_myRoleInfo.reset();
  m_otherRoleInfo.clear();
}

bool CClubWar::IsMyInBuilding(int stronghold) const {
  return m_myRoleInfo && m_myRoleInfo->IsInside(stronghold);
}
bool CClubWar::IsMyOnTheWayToBuilding() const { return m_myRoleInfo && m_myRoleInfo->IsWalking(); }
bool CClubWar::IsMyRoleMovingOrInTheBuild() const {
  return m_myRoleInfo && (m_myRoleInfo->IsWalking() || m_myRoleInfo->battleid);
}

void CClubWar::SetBuildingInfo(Json records) {
  m_strongPointInfo.clear();
  for (ClubWarStronghold& stronghold : records.As<std::vector<ClubWarStronghold>>())
    m_strongPointInfo[stronghold.id] = std::move(stronghold);
}

const ClubWarStronghold* CClubWar::GetOneBuildingInfo(int id) const { return Lookup(m_strongPointInfo, id); }

void CClubWar::ChangeOwner(int id, Json told) {
  if (!Find<club_war>(id)) return;
  ClubWarStronghold& stronghold = m_strongPointInfo[id];
  Merge(stronghold, told);
  stronghold.id = id;
  stronghold.begintime = Time.GetServerTime() + ConstantTemplate.CLUBWAR_PROTECT_CD;
  if (buildid != id) return;

  const Id owner = stronghold.clubid;
  std::erase_if(fighters, [owner](const auto& fighter) {
    return !owner || fighter.second.camp == ClubWarCamp::Defence;
  });
  for (auto& [player, fighter] : fighters) {
    if (fighter.clubid != owner) continue;
    fighter.camp = ClubWarCamp::Defence;
    if (player == g_Hero.uid && m_myRoleInfo) m_myRoleInfo->camp = fighter.camp;
  }
}

void CClubWar::SetBuildingDetail(Json records, int stronghold, double then) {
  buildid = stronghold;
  fighters.clear();
  records.ForEach([&](std::string_view, Json record) {
    auto fighter = record.As<ClubWarFighter>();
    if (fighter.endtime <= then && fighter.Left() > 0 && fighter.Whole() > 0) AddFighter(std::move(fighter));
  });
}

void CClubWar::AddBuildingDetail(Json record) {
  const int stronghold = record["battleid"].As<int>();
  if (!buildid) buildid = stronghold;
  if (stronghold == buildid) AddFighter(record.As<ClubWarFighter>());
}

void CClubWar::AddFighter(ClubWarFighter fighter) {
  if (fighter.user_id == g_Hero.uid && m_myRoleInfo) m_myRoleInfo->camp = fighter.camp;
  fighters[fighter.user_id] = std::move(fighter);
}

void CClubWar::DelBuildingDetail(Id player, int stronghold) {
  if (stronghold == buildid) fighters.erase(player);
  if (player == g_Hero.uid && m_myRoleInfo) m_myRoleInfo->camp = ClubWarCamp::None;
}

void CClubWar::UpdateRoleHp(Id player, Json healths) {
  if (auto fighter = fighters.find(player); fighter != fighters.end()) Read(healths, fighter->second.LeftHps);
}

std::vector<ClubWarFighter> CClubWar::GetFighters(int camp) const {
  std::vector<ClubWarFighter> side;
  for (const auto& [player, fighter] : fighters)
    if (fighter.camp == camp) side.push_back(fighter);
  std::ranges::stable_sort(side, {}, &ClubWarFighter::endtime);
  return side;
}

void CClubWar::UpdateTopThreeClub(Json told) {
  const Id club = told["clubid"].Int();
  auto known = std::ranges::find(m_topThreeClub, club, &ClubWarLeader::clubid);
  if (known == m_topThreeClub.end()) known = m_topThreeClub.insert(known, {told["name"].Text(), club});
  Read(told["score"], known->battlescore);
  std::ranges::stable_sort(m_topThreeClub, std::greater{}, &ClubWarLeader::battlescore);
  if (m_topThreeClub.size() > 3) m_topThreeClub.resize(3);
}

void CClubWar::AddChatMsg(ClubWarMessage message) {
  constexpr std::size_t kMost = 100;
  m_talkMsg.push_back(std::move(message));
  if (m_talkMsg.size() > kMost) m_talkMsg.pop_front();
}
