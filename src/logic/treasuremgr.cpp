#include "logic/treasuremgr.h"

#include <algorithm>

#include "data/constanttemplate.h"
#include "data/warriortables.h"
#include "host/scripthelp.h"
#include "logic/bagmgr.h"
#include "logic/hero.h"

CTreasureMgr g_Treasure;
CLEARED_AT_LOGIN(g_Treasure);

void CTreasureMgr::InitTreasureBag(const std::vector<CTreasure>& all) {
  TreasureInfo.clear();
  for (const CTreasure& mech : all) Put(mech);
}

void CTreasureMgr::Put(CTreasure mech) {
  constexpr std::int64_t kMostExp = 1'000'000'000'000;  // sums of it must not overflow
  if (!mech.GetTemplate()) logerror(Format("TreasureTemplate have no this id=%d", mech.cimeliaId));
  mech.exp = std::clamp<std::int64_t>(mech.exp, 0, kMostExp);
  if (mech.counts) mech.counts = std::max(*mech.counts, 0);
  TreasureInfo[mech.entry] = mech;
}

void CTreasureMgr::RefreshItem(const CTreasure& mech) {
  if (TreasureInfo.contains(mech.entry)) Put(mech);
}

void CTreasureMgr::UpdataItemMech(Json stacks) {
  if (!stacks.IsList() && !stacks.IsObject()) return;
  std::erase_if(TreasureInfo, [](const auto& owned) { return owned.second.IsExpMech(); });
  stacks.ForEach([this](std::string_view, Json stack) {
    CTreasure mech{.entry = stack[0].Int(), .cimeliaId = stack[1].Int(), .counts = stack[2].As<int>()};
    if (mech.entry > 0) Put(mech);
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

std::vector<Id> CTreasureMgr::GetWarriorMech(HeroType::Type group) const {
  Warriors heroes;
  if (group != HeroType::MainHero) heroes = g_Hero.GetWarriorsHeroType(group);
  else
    for (const TeamSlot& slot : g_Hero.GetFightTeam())
      if (slot.hero) heroes.push_back(slot.hero);
  std::vector<Id> worn;
  for (const WarriorPtr& hero : heroes)
    if (GetTreasureById(hero->data.cimelia)) worn.push_back(hero->data.cimelia);
  return worn;
}

std::vector<CTreasureMgr::ExpMech> CTreasureMgr::GetExpMechs() const {
  std::vector<ExpMech> sizes;
  for (auto* size : FindAll<&TreasureTemplate::type>(0)) {
    ExpMech stack{size, 0, 0};
    for (const auto& [entry, mech] : TreasureInfo)
      if (mech.cimeliaId == size->cimelia) stack.entry = entry, stack.count = mech.GetCount();
    sizes.push_back(stack);
  }
  std::ranges::sort(sizes, std::greater{}, [](const ExpMech& stack) { return stack.size->exp; });
  return sizes;
}

std::vector<std::int64_t> CTreasureMgr::ReturnExpTreasures() const {
  const std::vector<ExpMech> sizes = GetExpMechs();
  std::int64_t rest = 0;
  for (const ExpMech& stack : sizes) rest += stack.count * stack.size->exp;
  std::vector<std::int64_t> counts(sizes.size());
  for (std::size_t i = 0; i < sizes.size() && rest > 0; ++i) {
    const std::int64_t exp = sizes[i].size->exp, smallest = sizes.back().size->exp;
    if (exp <= 0 || rest < exp) continue;
    counts[i] = rest / exp;
    rest %= exp;
    if (rest == 0) return counts;
    // The smaller sizes can't always give the rest alone. Then one block of this size is changed as well.
    const std::size_t next = i + 1;
    if (next == sizes.size()) break;
    const bool isLastChange = next + 1 == sizes.size();
    if (rest >= sizes[next].size->exp ? isLastChange && rest % smallest != 0 : rest < smallest && i > 0)
      --counts[i], rest += exp;
  }
  return {};
}

bool CTreasureMgr::HasFreeMech() const {
  return std::ranges::any_of(TreasureInfo, [](const auto& owned) { return owned.second.IsFree(); });
}

bool CTreasureMgr::IsCanMechEnc(const CTreasure& mech) const {
  constexpr int kTooGood = 4;  // the quality from which mechs are not offered as material
  auto* next = mech.GetNextStrength();
  if (!next || g_Hero.GetLevel() < next->level) return false;
  return std::ranges::any_of(TreasureInfo, [&](const auto& owned) {
    const CTreasure& other = owned.second;
    const TreasureTemplate* row = other.GetTemplate();
    if (!row || other.entry == mech.entry) return false;
    return row->type == 0 || (other.IsUntouched() && row->quality < kTooGood);
  });
}

bool CTreasureMgr::IsCanMechFine(const CTreasure& mech) const {
  auto* next = mech.GetNextRefine();
  if (!next || mech.enhanceLv < next->level || !g_Hero.IsEnoughGold(next->glod)) return false;
  return std::ranges::all_of(next->item, [&](const Item& item) {
    if (ConstantTemplate.IsHeroTreasureID(item.id)) return item.count <= GetEuqipCount(item.id, mech.entry);
    return g_bagMgr.Has(item);
  });
}

bool CTreasureMgr::IsMechCanChange(const CTreasure& mech) const {
  const TreasureTemplate* row = mech.GetTemplate();
  if (!row || mech.IsWarriorTogethen(Template::GetWarriorNewTypeId(mech.inWarrior))) return false;
  return std::ranges::any_of(TreasureInfo, [row](const auto& owned) {
    return owned.second.IsFree() && owned.second.GetTemplate()->quality > row->quality;
  });
}
