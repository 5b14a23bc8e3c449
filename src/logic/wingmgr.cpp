#include "logic/wingmgr.h"

#include <algorithm>
#include <limits>

#include "data/constanttemplate.h"
#include "data/template/wingbufftemplate.h"
#include "data/template/winglvtemplate.h"
#include "lib/lookup.h"
#include "logic/bagmgr.h"
#include "logic/functionopen.h"
#include "logic/promptmgr.h"

CWingMgr g_WingMgr;
CLEARED_AT_LOGIN(g_WingMgr);

namespace {

bool CanRise(const WingTemplate& wing) {
  const int kind = wing.Wingid;
  if (!g_WingMgr.IsWingUnLock(kind)) return CWingMgr::IsWingCanUnlock(kind);
  return CWingMgr::IsWingCanUpStar(kind, g_WingMgr.GetWingStar(kind));
}

const Prompt kPrompts[] = {
    {"WingUp",
     [] {
       return !CWingMgr::IsMaxLevel(g_WingMgr.m_wingLv) && !g_bagMgr.GetWingMaterialWithoutFragment().empty();
     }},
    {"WingCanUp", [] { return std::ranges::any_of(Rows<WingTemplate>(), CanRise); }},
};

}  // namespace

int CWingMgr::GetVitalityLimit() const {
  auto* row = Find<WingBuffTemplate>(GetWingLv());
  return row ? row->limit : std::numeric_limits<int>::max();
}

bool CWingMgr::IsMaxLevel(int level) { return level >= std::ssize(Rows<WingLvTemplate>()); }

const WingTemplate* CWingMgr::GetWingData(int kind, std::int64_t star) {
  return FindBy<&WingTemplate::Wingid, &WingTemplate::star>(kind, star);
}

int CWingMgr::GetWingStar(int kind) const { return ValueAt(m_starList, kind, 1); }

bool CWingMgr::OwnsItemFor(int kind, std::int64_t star) {
  const WingTemplate* row = GetWingData(kind, star);
  return row && g_bagMgr.Has(row->Item);
}

std::set<Id> CWingMgr::GetAllWingMaterial() {
  std::set<Id> items;
  for (auto* wing : FindAll<&WingTemplate::star>(1)) items.insert(wing->Item.id);
  return items;
}

std::set<Id> CWingMgr::GetLockWingMaterial() const {
  std::set<Id> items;
  for (auto* wing : FindAll<&WingTemplate::star>(1))
    if (!IsWingUnLock(wing->Wingid)) items.insert(wing->Item.id);
  return items;
}

bool CWingMgr::IsWingOpen() { return IsFunctionOpened(ConstantTemplate.WingLimit); }

PropertyPairs CWingMgr::GetSpecialAttributes() const {
  std::map<int, double> sums;
  for (int kind : m_unlockWing)
    if (const WingTemplate* row = GetWingData(kind, GetWingStar(kind)))
      for (auto [type, value] : row->attr) sums[type] += value;
  return {sums.begin(), sums.end()};
}

Property CWingMgr::GetWingProperty() const {
  if (!IsWingOpen()) return {};
  Property all(GetSpecialAttributes());
  if (auto* level = FindBy<&WingLvTemplate::Lever>(m_wingLv)) all += Property(level->Attr);
  return all;
}
