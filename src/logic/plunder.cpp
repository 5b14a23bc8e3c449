#include "logic/plunder.h"

#include <cmath>

#include "data/constanttemplate.h"
#include "data/modetables.h"
#include "host/scripthelp.h"
#include "lib/lookup.h"
#include "logic/hero.h"
#include "logic/promptmgr.h"
#include "logic/welfactivitymgr.h"

CPlunder g_Plunder;
CLEARED_AT_LOGIN(g_Plunder);

namespace {

bool CanTake(int type) { return g_Plunder.plunderUse > 0 && !g_Plunder.HasGotSameTypeMine(type); }

const Prompt kLoot[] = {
    {"GoldLoot", [] { return CanTake(PlunderType::Gold); }},
    {"DiamondLoot", [] { return !CPlunder::IsDiamondLocked() && CanTake(PlunderType::Diamond); }},
};

}  // namespace

void CPlunder::UpdateResInfo(MineRecord record) {
  const auto* row = Find<PlunderTemplate>(record.id);
  if (!row) return logwarning("there is no mine " + std::to_string(record.id));
  Mine mine{.left = Timer(record.remaintime)};
  mine.isOccupy = mine.isCounting =
      record.user_id != 0 && record.remaintime > 0 && record.endtime > record.starttime;
  const std::pair kind(Template::GetPlunderType(*row), IsPublicMine(record.id));
  if (mine.isOccupy && record.user_id == g_Hero.uid) {
    record.name = g_Hero.name;
    record.icon = g_Hero.icon;
    held.emplace(kind, record.id);
  } else if (auto own = held.find(kind); own != held.end() && own->second == record.id) {
    held.erase(own);
  }
  record.defLayout.resize(kTeamSlots);
  mine.record = std::move(record);
  mines[mine.record.id] = std::move(mine);
}

const CPlunder::Mine* CPlunder::GetResInfo(Id mine) const { return Lookup(mines, mine); }

bool CPlunder::IsOwn(Id mine) const {
  const Mine* known = GetResInfo(mine);
  return known && known->isOccupy && known->record.user_id == g_Hero.uid;
}

std::vector<Id> CPlunder::GetMyResInfo() const {
  std::vector<Id> all;
  for (auto [kind, mine] : held) all.push_back(mine);
  return all;
}

Id CPlunder::HasGotSameTypeMine(int type) const {
  for (bool isPublic : {false, true})
    if (auto own = held.find({type, isPublic}); own != held.end()) return own->second;
  return 0;
}

TeamLayout CPlunder::GetDefendersElsewhere(Id mine) const {
  TeamLayout busy;
  for (Id own : GetMyResInfo())
    if (own != mine) std::ranges::copy(GetResInfo(own)->record.defLayout, std::back_inserter(busy));
  return busy;
}

std::vector<Id> CPlunder::UpdateTime() {
  std::vector<Id> over;
  for (auto& [id, mine] : mines)
    if (mine.isCounting && mine.left.IsOver()) {
      mine.isCounting = false;
      over.push_back(id);
    }
  return over;
}

std::int64_t CPlunder::GetHarvest(const PlunderTemplate& mine) {
  const int type = Template::GetPlunderType(mine);
  return std::int64_t(mine.numsparam) * (type == PlunderType::Diamond ? 1 : g_Hero.GetLevel()) +
         mine.baseparam;
}

std::int64_t CPlunder::CalculateReward(const PlunderTemplate& row) const {
  const Mine* mine = GetResInfo(row.id);
  const int period = row.minutes * 60;
  if (!mine || period <= 0) return 0;
  const double all = mine->record.endtime - mine->record.starttime;
  const auto passed =
      std::int64_t(std::clamp(std::round(all - std::max(mine->left.Left(), 0.0)), 0.0, double(kMostWhole)));
  return passed > period ? passed / period * GetHarvest(row) - mine->record.prize : 0;
}

bool CPlunder::IsDiamondLocked() {
  return g_Hero.GetLevel() < ConstantTemplate.PlunderDiamondLockLv &&
         !g_WelfActivityMgr.IsBuyCardLeastOnce(WelfCard_Type::SpecialOne);
}
