#include "logic/treasuremgr.h"

#include <algorithm>

#include "data/constanttemplate.h"
#include "data/warriortables.h"
#include "host/scripthelp.h"
#include "lib/lookup.h"
#include "logic/bagmgr.h"
#include "logic/hero.h"
#include "logic/warriorbag.h"

CTreasureMgr g_Treasure;
CLEARED_AT_LOGIN(g_Treasure);

namespace {

/// The kinds of energy blocks, the largest first.
std::vector<const TreasureTemplate*> BlockSizes() {
  auto sizes = FindAll<&TreasureTemplate::type>(0);
  std::ranges::sort(sizes, std::greater{}, &TreasureTemplate::exp);
  return sizes;
}

}  // namespace

void CTreasureMgr::InitTreasureBag(const std::vector<CTreasure>& all) {
  TreasureInfo.clear();
  for (const CTreasure& mech : all) Put(mech);
}

void CTreasureMgr::Put(CTreasure mech) {
  constexpr std::int64_t kMostExp = 1'000'000'000'000;  // sums of it must not overflow
  if (!mech.GetTemplate()) logerror(Format("TreasureTemplate have no this id=%d", mech.cimeliaId));
  else if (mech.entry <= 0) logerror("a mech without an id");
  if (mech.entry <= 0) return;  // what is wrong with it has been told in one line
  mech.exp = std::clamp<std::int64_t>(mech.exp, 0, kMostExp);
  if (mech.counts) mech.counts = std::max(*mech.counts, 0);
  TreasureInfo[mech.entry] = mech;
}

void CTreasureMgr::RefreshItem(const CTreasure& mech) {
  if (!TreasureInfo.contains(mech.entry)) return;
  Put(mech);
}

void CTreasureMgr::UpdataItemMech(Json stacks) {
  if (!stacks.IsList() && !stacks.IsObject()) return;
  std::erase_if(TreasureInfo, [](const auto& owned) { return owned.second.IsExpMech(); });
  stacks.ForEach([this](std::string_view, Json stack) {
    Put({.entry = stack[0].Int(), .cimeliaId = stack[1].Int(), .counts = stack[2].As<int>()});
  });
}

const CTreasure* CTreasureMgr::GetTreasureById(Id entry) const { return Lookup(TreasureInfo, entry); }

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
  std::vector<ExpMech> stacks;
  for (auto* size : BlockSizes()) {
    ExpMech stack{size, 0, 0};
    for (const auto& [entry, mech] : TreasureInfo)
      if (mech.cimeliaId == size->cimelia) stack.entry = entry, stack.count = mech.GetCount();
    stacks.push_back(stack);
  }
  return stacks;
}

Items CTreasureMgr::ReturnCount(std::int64_t exp) {
  const auto sizes = BlockSizes();
  Items blocks;
  for (std::size_t i = 0; i < sizes.size(); ++i) {
    const std::int64_t size = sizes[i]->exp, smallest = sizes.back()->exp;
    if (size <= 0 || exp < size) continue;
    std::int64_t count = exp / size;
    exp %= size;
    // The smaller sizes can't always give the rest alone: then one block of this size is changed as well.
    if (exp > 0 && i + 1 < sizes.size()) {
      const bool isNextLast = i + 2 == sizes.size();
      if (exp >= sizes[i + 1]->exp ? isNextLast && exp % smallest != 0 : exp < smallest && i > 0)
        --count, exp += size;
    }
    if (count > 0) blocks.push_back({sizes[i]->cimelia, count, 0});
    if (exp == 0) return blocks;
  }
  return {};
}

Items CTreasureMgr::ReturnExpTreasures() const {
  std::int64_t exp = 0;
  for (const ExpMech& stack : GetExpMechs()) exp += stack.count * stack.size->exp;
  return ReturnCount(exp);
}

bool CTreasureMgr::HasFreeMech() const {
  return std::ranges::any_of(TreasureInfo, [](const auto& owned) { return owned.second.IsFree(); });
}

bool CTreasureMgr::IsCanMechEnc(const CTreasure& mech) const {
  auto* next = mech.GetNextStrength();
  if (!next || g_Hero.GetLevel() < next->level) return false;
  return std::ranges::any_of(TreasureInfo, [&](const auto& owned) {
    const CTreasure& other = owned.second;
    const TreasureTemplate* row = other.GetTemplate();
    if (!row || other.entry == mech.entry) return false;
    return row->type == 0 || (other.IsUntouched() && row->quality < kPrecious);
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
