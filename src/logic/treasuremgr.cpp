#include "logic/treasuremgr.h"

#include <algorithm>

#include "data/constanttemplate.h"
#include "data/template/treasurerefinetemplate.h"
#include "data/template/treasurestrengtemplate.h"
#include "data/warriortables.h"
#include "logic/bagmgr.h"
#include "logic/hero.h"

CTreasureMgr g_Treasure;
CLEARED_AT_LOGIN(g_Treasure);

void CTreasureMgr::RefreshItem(const CTreasure& mech) {
  if (auto owned = TreasureInfo.find(mech.entry); owned != TreasureInfo.end()) owned->second = mech;
}

void CTreasureMgr::UpdataItemMech(Json stacks) {
  if (!stacks.IsList() && !stacks.IsObject()) return;
  std::erase_if(TreasureInfo, [](const auto& owned) {
    const TreasureTemplate* row = owned.second.GetTemplate();
    return row && row->type == 0;
  });
  stacks.ForEach([this](std::string_view, Json stack) {
    CTreasure mech{.entry = stack[0].Int(), .cimeliaId = stack[1].Int(), .counts = stack[2].As<int>()};
    if (mech.entry > 0) TreasureInfo[mech.entry] = mech;
  });
}

const CTreasure* CTreasureMgr::GetTreasureById(Id entry) const {
  auto mech = TreasureInfo.find(entry);
  return mech == TreasureInfo.end() ? nullptr : &mech->second;
}

std::vector<CTreasure> CTreasureMgr::GetNormalTreasure(Id except) const {
  constexpr int kMostOfStack = 1000;  // nobody looks at more, whatever the server says
  std::vector<CTreasure> mechs;
  for (const auto& [entry, mech] : TreasureInfo)
    if (entry != except && mech.IsUntouched() && mech.GetTemplate())
      mechs.insert(mechs.end(), std::clamp(mech.GetCount(), 0, kMostOfStack), mech);
  std::ranges::stable_sort(mechs, {}, [](const CTreasure& mech) {
    return std::pair(mech.GetTemplate()->type, mech.GetTemplate()->quality);
  });
  return mechs;
}

std::vector<CTreasure> CTreasureMgr::GetCanRelieveTreasure() const {
  std::vector<CTreasure> mechs;
  for (const auto& [entry, mech] : TreasureInfo)
    if (mech.inWarrior == 0 && !mech.IsUntouched() && mech.GetTemplate()) mechs.push_back(mech);
  std::ranges::stable_sort(mechs, {}, [](const CTreasure& mech) { return mech.GetTemplate()->quality; });
  return mechs;
}

std::int64_t CTreasureMgr::GetEuqipCountUnLimit(Id cimelia) const {
  std::int64_t count = 0;
  for (const auto& [entry, mech] : TreasureInfo)
    if (mech.cimeliaId == cimelia) count += mech.GetCount();
  return count;
}

std::int64_t CTreasureMgr::GetEuqipCount(Id cimelia, Id except) const {
  std::int64_t count = 0;
  for (const auto& [entry, mech] : TreasureInfo)
    if (mech.cimeliaId == cimelia && entry != except && mech.IsUntouched()) count += mech.GetCount();
  return count;
}

bool CTreasureMgr::HasFreeMech() const {
  return std::ranges::any_of(TreasureInfo, [](const auto& owned) { return owned.second.IsFree(); });
}

bool CTreasureMgr::IsCanMechEnc(const CTreasure& mech) const {
  constexpr int kTooGood = 4;  // the quality from which mechs are not offered as material
  using Level = TreasurestrengTemplate;
  auto* next = FindBy<&Level::cimelia, &Level::baslv>(mech.cimeliaId, 1LL + mech.enhanceLv);
  if (!next || g_Hero.GetLevel() < next->level) return false;
  return std::ranges::any_of(TreasureInfo, [&](const auto& owned) {
    const CTreasure& other = owned.second;
    const TreasureTemplate* row = other.GetTemplate();
    if (!row || other.entry == mech.entry) return false;
    return row->type == 0 || (other.IsUntouched() && row->quality < kTooGood);
  });
}

bool CTreasureMgr::IsCanMechFine(const CTreasure& mech) const {
  using Level = TreasurerefineTemplate;
  auto* next = FindBy<&Level::cimelia, &Level::baslv>(mech.cimeliaId, 1LL + mech.refineLv);
  if (!next || mech.enhanceLv < next->level || !g_Hero.IsEnoughGold(next->glod)) return false;
  return std::ranges::all_of(next->item, [&](const Item& item) {
    if (ConstantTemplate.IsHeroTreasureID(item.id)) return item.count <= GetEuqipCount(item.id, mech.entry);
    return g_bagMgr.Has(item);
  });
}

bool CTreasureMgr::IsMechCanChange(const CTreasure& mech) const {
  const TreasureTemplate* row = mech.GetTemplate();
  const int wearer = Template::GetWarriorNewTypeId(mech.inWarrior);
  if (!row || std::ranges::find(row->fatehero, wearer) != row->fatehero.end()) return false;
  return std::ranges::any_of(TreasureInfo, [row](const auto& owned) {
    return owned.second.IsFree() && owned.second.GetTemplate()->quality > row->quality;
  });
}
