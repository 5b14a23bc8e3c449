#include "logic/secretarea.h"

#include <cmath>

#include "data/constanttemplate.h"
#include "data/template/secrettemplate.h"
#include "lib/clock.h"
#include "lib/lookup.h"
#include "logic/functionopen.h"
#include "logic/hero.h"
#include "logic/promptmgr.h"

CSecretArea g_SecretArea;
CLEARED_AT_LOGIN(g_SecretArea);

namespace {

const Prompt kPrompt("SecretArea", [] {
  return IsFunctionOpened(ConstantTemplate.SecretAreaOpenLv) && g_SecretArea.IsPrompt();
});

/// Sums of frames are a hair less than whole seconds.
constexpr double kHair = 1e-3;

double Since(double date) { return std::max(Time.GetServerTime() - date, 0.0) + kHair; }
double Until(double date) {
  return date > 0 ? std::max(std::floor(date - Time.GetServerTime() + kHair), 0.0) : 0;
}

}  // namespace

double CSecretArea::LeftTime(int site, double since) {
  const auto* row = Find<SecretTemplate>(site);
  return row && since > 0 ? std::max(row->Hang * 3600 - Since(since), 0.0) : 0;
}

bool CSecretArea::IsProtected(double until) { return Until(until) > 0; }

void CSecretArea::SetMyData(const Json& data) {
  Merge(own, data);
  if (Json bought = data["buy_num"]) Read(bought, m_buyPlunderTimes);
  if (data["secret_id"] && Find<SecretTemplate>(own.secret_id)) rewardsAsked = PeriodsPassed();
}

void CSecretArea::SetMyTeams(const Json& data) {
  site.fight = 0;  // of the team before
  if (Json team = data["hang_up_team"]) Read(team, own.hang_up_team);
  if (Json team = data["defence_team"]) Read(team, own.defence_team);
}

int CSecretArea::PeriodsPassed() const {
  const auto* row = Find<SecretTemplate>(own.secret_id);
  if (!row || row->Profit <= 0 || own.hang_up_time <= 0) return 0;
  return int(std::min(Since(own.hang_up_time), row->Hang * 3600 + kHair) / (row->Profit * 60));
}

double CSecretArea::GetReliveLeftTime() const { return Until(own.death_end_time); }

int CSecretArea::GetRelivePrice() const {
  const auto* first = Find<SecretTemplate>(1);
  const double minutes = std::ceil(GetReliveLeftTime() / 60);
  return first ? int(std::min(std::ceil(minutes * first->Diamonds), double(kMostWhole))) : 0;
}

std::vector<CSecretArea::Due> CSecretArea::CountDownMyLeftTime() {
  std::vector<Due> due;
  if (own.hang_up_time <= 0 || !Find<SecretTemplate>(own.secret_id)) return due;
  if (const int passed = PeriodsPassed(); passed > rewardsAsked) {
    rewardsAsked = passed;
    due.push_back(Reward);
  }
  if (!IsInSecretArea()) {
    own.hang_up_time = 0;
    own.secret_id = 0;
    due.push_back(End);
  }
  return due;
}

bool CSecretArea::IsPrompt() const {
  const auto* first = Find<SecretTemplate>(1);
  return m_plunderTimes > 0 || (!IsInSecretArea() && first && g_Hero.heartpoint >= first->hold);
}

void CSecretArea::InitAreaRoleData(std::vector<SecretRole> all) {
  roles.clear();
  for (SecretRole& role : all) UpdateRole(std::move(role));
}

void CSecretArea::UpdateRole(SecretRole role) {
  const Id player = role.user_id;
  if (role.secret_id > 0 && role.hang_up_time > 0) roles[player] = std::move(role);
  else roles.erase(player);
}

const SecretRole* CSecretArea::GetOneAreaRoleData(Id player) const {
  auto* role = Lookup(roles, player);
  return role && LeftTime(role->secret_id, role->hang_up_time) > 0 ? role : nullptr;
}

std::vector<SecretRole> CSecretArea::GetAreaRoleDataBySecretId(int site) const {
  std::vector<SecretRole> there;
  for (const auto& [player, role] : roles)
    if (role.secret_id == site && GetOneAreaRoleData(player)) there.push_back(role);
  std::ranges::stable_sort(
      there, {}, [](const SecretRole& role) { return std::pair(role.user_id != g_Hero.uid, role.pos); });
  return there;
}
