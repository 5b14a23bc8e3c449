#include "logic/lordmgr.h"

#include <algorithm>

#include "data/constanttemplate.h"
#include "data/template/creaturetemplate.h"
#include "data/template/crusadetemplate.h"
#include "data/template/lordvectortemplate.h"
#include "host/scripthelp.h"
#include "lib/lookup.h"
#include "logic/counters.h"
#include "logic/functionopen.h"
#include "logic/hero.h"
#include "logic/promptmgr.h"

CLordMgr g_LordMgr;
CLEARED_AT_LOGIN(g_LordMgr);

namespace {

const DailyCounter kBought("buyheart_times", g_LordMgr.m_buyHeartTimes);

const Prompt kHearts("LordRed", [] {
  return IsFunctionOpened(ConstantTemplate.LordCrusadeLv) && g_LordMgr.IsHeartMax();
});

/// A row that he needs. Without it an error line tells what is missing.
template <class Row>
bool Has(int id, const char* missing) {
  if (Find<Row>(id)) return true;
  logerror(missing + std::to_string(id));
  return false;
}

}  // namespace

double LordFightInfo::Left() const {
  return std::max(endtime > 0 ? endtime - Time.GetServerTime() : remaintime.Left(), 0.0);
}

int CLordMgr::HeartLimitAt(int level, int vipLevel) {
  const auto& limits = ConstantTemplate;
  const int levels = level - limits.LordCrusadeLv;
  if (levels < 0) return 0;
  if (vipLevel >= limits.HEART_VIP_LIMIT_LV) return limits.HEART_MAX_LIMIT;
  return std::min(limits.HEART_MIN_LIMIT + levels * limits.HEART_UP_POINT, limits.HEART_MAX_LIMIT);
}

int CLordMgr::GetHeartLimit() const { return HeartLimitAt(g_Hero.GetLevel(), g_Hero.GetVipLevel()); }

bool CLordMgr::IsHeartMax() const { return g_Hero.heartpoint >= GetHeartLimit(); }

void CLordMgr::SetLordsInfo(std::vector<LordInfo> all) {
  lords.clear();
  for (LordInfo& lord : all) {
    if (!Has<LordVectorTemplate>(lord.crusadeID, "don't have this lord pos config id = ") ||
        !Has<CrusadeTemplate>(lord.crusadeID, "don't have this lord config id = "))
      continue;
    if (lord.IsAlive()) Has<CreatureTemplate>(lord.modelid, "creatureConfig is nil creatureid = ");
    lords[lord.crusadeID] = std::move(lord);
  }
}

void CLordMgr::ReLoadAllLordInfo(std::vector<LordInfo> all) {
  marches.clear();
  attacks.clear();
  DelMyLordFightInfo();
  SetLordsInfo(std::move(all));
}

const LordInfo* CLordMgr::GetOneLordInfo(int lord) const { return Lookup(lords, lord); }

void CLordMgr::UpdateLordInfo(int lord, std::int64_t blood, const std::string& killer) {
  if (LordInfo* known = Lookup(lords, lord)) known->blood = blood, known->killer = killer;
}

void CLordMgr::SetLordFightInfo(int lord, std::vector<LordFightInfo> all, int ownAttacks) {
  marches[lord] = std::move(all);
  attacks[lord] = ownAttacks;
}

void CLordMgr::AddLordFightInfo(const LordFightInfo& march) {
  marches[march.crusadeid].push_back(march);
  if (march.user_id != g_Hero.uid) return;
  attacks[march.crusadeid] = march.totaltimes;
  own = march;
}

const std::vector<LordFightInfo>& CLordMgr::GetLordFightInfo(int lord) const {
  static const std::vector<LordFightInfo> none;
  auto* known = Lookup(marches, lord);
  return known ? *known : none;
}

void CLordMgr::DelLordFightInfo(int lord, Id player) {
  std::vector<LordFightInfo>& all = marches[lord];
  if (auto march = std::ranges::find(all, player, &LordFightInfo::user_id); march != all.end())
    all.erase(march);
  if (player == g_Hero.uid) DelMyLordFightInfo();
}

void CLordMgr::DelAllLordFightInfo(int lord) {
  marches.erase(lord);
  if (CheckIsMyCrusade(lord)) DelMyLordFightInfo();
}

int CLordMgr::GetFightTotleTimes(int lord) const { return ValueAt(attacks, lord); }

void CLordMgr::DelMyLordFightInfo() {
  own.reset();
  fightTeam.clear();
}

bool CLordMgr::CheckHasCrusade() const {
  const LordInfo* lord = own ? GetOneLordInfo(own->crusadeid) : nullptr;
  return lord && lord->IsAlive();
}

void CLordMgr::SetLordLayout(TeamLayout team) {
  team.resize(kTeamSlots);
  layout = std::move(team);
}
