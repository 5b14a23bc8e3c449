#include "logic/teamgembag.h"

#include <set>

#include "data/constanttemplate.h"
#include "data/gamemessage.h"
#include "data/itemtables.h"
#include "data/template/gembesettemplate.h"
#include "host/panels.h"
#include "host/scripthelp.h"
#include "lib/lookup.h"
#include "logic/functionopen.h"
#include "logic/hero.h"
#include "logic/promptmgr.h"
#include "logic/teamequipbag.h"

CTeamGemBag g_TeamGemBag;
CLEARED_AT_LOGIN(g_TeamGemBag);

namespace {

constexpr int kSlots = 9, kGrids = 4, kKinds = 4;

const Prompt kPrompts[] = {
    {"OneKeyInsert",
     [] {
       return IsFunctionOpened(ConstantTemplate.GamOpenLv) && !g_TeamGemBag.GetOneKeyInsertArr().empty();
     }},
};

bool IsKnown(Id entry) {
  if (Find<ItemTemplate>(entry)) return true;
  logerror("ItemTemplate have no this itemtype=" + std::to_string(entry));
  return false;
}

int KindOf(Id entry) {
  auto* row = Find<ItemTemplate>(entry);
  return row ? row->gemType : 0;
}

std::set<int> KindsOf(const std::map<int, GemRecord>& gems) {
  std::set<int> kinds;
  for (const auto& [grid, gem] : gems) kinds.insert(KindOf(gem.type));
  return kinds;
}

/// The gems of a kind that can still be set. Entries rise with the level.
struct Pool {
  std::set<std::pair<Id, Id>> loose;  // entry and id
  std::map<Id, std::int64_t> stock;   // how many of an entry

  Id BestLoose() const { return loose.empty() ? 0 : loose.rbegin()->first; }
  Id BestInStock() const { return stock.empty() ? 0 : stock.rbegin()->first; }
  Id Best() const { return std::max(BestLoose(), BestInStock()); }

  /// Takes the best one, rather from the stock.
  GemMove Take(int slot, int grid) {
    if (BestLoose() > BestInStock()) {
      const Id gem = std::prev(loose.end())->second;
      loose.erase(std::prev(loose.end()));
      return {slot, grid, gem, 0};
    }
    auto best = std::prev(stock.end());
    const Id entry = best->first;
    if (--best->second <= 0) stock.erase(best);
    return {slot, grid, entry, 1};
  }
};

}  // namespace

void CTeamGemBag::InitBag(const std::vector<GemRecord>& all) {
  gems.clear();
  m_gemPos.clear();
  told = {};
  for (const GemRecord& gem : all) Put(gem);
}

void CTeamGemBag::InitBaseBag(const std::vector<CItem>& all) {
  stock.clear();
  for (const CItem& gem : all)
    if (gem.amount > 0 && IsKnown(gem.type)) stock[gem.type] = gem.amount;
}

void CTeamGemBag::UpdateBag(const Json& change) {
  Json single = change["GemInfo"], base = change["BaseGemInfo"];
  for (const auto& ids : single["Delete"].As<std::vector<std::vector<Id>>>())
    for (Id id : ids) Remove(id);
  for (const GemRecord& gem : single["Insert"].As<std::vector<GemRecord>>()) Put(gem);
  single["Update"].ForEach([this](std::string_view, Json update) {
    auto held = gems.find(update["id"].Int());
    GemRecord gem = held == gems.end() ? GemRecord{} : held->second;
    const std::int64_t bless = gem.bless;
    Merge(gem, update);
    if (held != gems.end() && gem.bless > bless) TellBless(gem.bless - bless);
    Put(gem);
  });
  for (const CItem& gem : base["Add"].As<std::vector<CItem>>())
    if (gem.amount > 0 && IsKnown(gem.type)) stock[gem.type] += gem.amount;
  for (const CItem& gem : base["Reduce"].As<std::vector<CItem>>()) {
    auto held = stock.find(gem.type);
    if (held == stock.end()) logerror("reduce gem base info err :" + std::to_string(gem.type));
    else if ((held->second -= gem.amount) <= 0) stock.erase(held);
  }
}

/// Whatever was in its place is loose from then on.
void CTeamGemBag::Put(const GemRecord& gem) {
  if (gem.id <= 0 || !IsKnown(gem.type)) return;
  Remove(gem.id);
  if (gem.IsSet()) {
    Id& here = m_gemPos[{gem.equippos, gem.gempos}];
    if (auto before = gems.find(here); before != gems.end())
      before->second.equippos = before->second.gempos = 0;
    here = gem.id;
  }
  gems[gem.id] = gem;
}

void CTeamGemBag::Remove(Id id) {
  auto held = gems.find(id);
  if (held == gems.end()) return;
  const GemRecord& gem = held->second;
  if (gem.IsSet()) m_gemPos.erase({gem.equippos, gem.gempos});
  gems.erase(held);
}

/// Many gems may be blessed at once: what comes at the same moment is told once, and what follows closely
/// waits a bit.
void CTeamGemBag::TellBless(std::int64_t rise) {
  auto tell = [this, text = GameMessage("Equip_GemUpDefault", rise)] {
    told = Timer(0);
    MessageBoxPanel::ShowMessage(text);
  };
  if (told.Passed() >= 0.5) tell();
  else if (told.Passed() > 0) ScriptHelp::StartCoroutine({0.15, tell});
}

int CTeamGemBag::GetGridOpenLv(int grid) {
  auto* row = FindBy<&GemBesetTemplate::pos>(grid);
  return row ? row->lv : 0;
}

bool CTeamGemBag::IsGridOpen(int slot, int grid) {
  return GetGridOpenLv(grid) <= g_Hero.GetEquipEnhanceLv(slot);
}

std::map<int, GemRecord> CTeamGemBag::GetGemPosInfo(int slot) const {
  std::map<int, GemRecord> inSlot;
  for (auto at = m_gemPos.lower_bound({slot, 0}); at != m_gemPos.end() && at->first.first == slot; ++at)
    inSlot[at->first.second] = gems.at(at->second);
  return inSlot;
}

int CTeamGemBag::GetMinLevelPos(int slot) const {
  const auto inSlot = GetGemPosInfo(slot);
  if (std::ssize(inSlot) < kGrids) return 0;
  auto level = [](const auto& gem) { return GetGemLevel(gem.second.type); };
  return level(*std::ranges::min_element(inSlot, {}, level));
}

PropertyPairs CTeamGemBag::GetGemProperty(int slot) const {
  PropertyPairs pairs;
  for (const auto& [grid, gem] : GetGemPosInfo(slot))
    if (auto* row = Find<ItemTemplate>(gem.type); row && !row->property.empty())
      pairs.push_back(row->property.front());
  return pairs;
}

std::int64_t CTeamGemBag::GetGemCountByType(Id entry) const {
  return GetGemBaseItem(entry) + std::ranges::count_if(gems, [entry](const auto& gem) {
           return gem.second.type == entry && !gem.second.IsSet();
         });
}

std::int64_t CTeamGemBag::GetGemBaseItem(Id entry) const { return ValueAt(stock, entry); }

Items CTeamGemBag::GetShowBagItems() const {
  std::map<Id, std::int64_t> counts = stock;
  for (const auto& [id, gem] : gems)
    if (!gem.IsSet()) ++counts[gem.type];
  return ToItems(counts);
}

Items CTeamGemBag::GetCanInsertGems(int slot) const {
  Items fitting = GetShowBagItems();
  std::erase_if(fitting, [used = KindsOf(GetGemPosInfo(slot))](const Item& gem) {
    return used.contains(KindOf(gem.id));
  });
  std::ranges::stable_sort(fitting, std::greater{}, [](const Item& gem) { return GetGemLevel(gem.id); });
  return fitting;
}

Id CTeamGemBag::GetGemByType(Id entry) const {
  const GemRecord* best = nullptr;
  for (const auto& [id, gem] : gems)
    if (gem.type == entry && !gem.IsSet() && (!best || gem.bless > best->bless)) best = &gem;
  return best ? best->id : 0;
}

std::vector<Id> CTeamGemBag::GetGemsByTypeCount(Id besides, Id entry, std::size_t most) const {
  std::vector<Id> ids;
  for (const auto& [id, gem] : gems)
    if (gem.type == entry && !gem.IsSet() && id != besides && ids.size() < most) ids.push_back(id);
  return ids;
}

std::vector<GemMove> CTeamGemBag::GetOneKeyInsertArr() const {
  std::map<int, Pool> pools;
  for (const auto& [id, gem] : gems)
    if (!gem.IsSet()) pools[KindOf(gem.type)].loose.emplace(gem.type, id);
  for (auto [entry, count] : stock) pools[KindOf(entry)].stock[entry] = count;
  pools.erase(0);  // what has no kind fits nowhere

  std::vector<GemMove> plan;
  for (int slot = 1; slot <= kSlots; ++slot) {
    if (!g_TeamEquipBag.GetEquipItem(slot)) continue;
    const auto inSlot = GetGemPosInfo(slot);
    std::set<int> used = KindsOf(inSlot);
    for (int grid = 1; grid <= kGrids; ++grid) {
      if (!IsGridOpen(slot, grid)) continue;
      if (auto gem = inSlot.find(grid); gem != inSlot.end()) {
        Pool& pool = pools[KindOf(gem->second.type)];
        if (pool.BestLoose() != pool.BestInStock() && pool.Best() > gem->second.type)
          plan.push_back(pool.Take(slot, grid));
        continue;
      }
      int best = 0;
      for (int kind = 1; kind <= kKinds; ++kind)
        if (!used.contains(kind) && GetGemLevel(pools[kind].Best()) > GetGemLevel(pools[best].Best()))
          best = kind;
      if (!best) continue;
      plan.push_back(pools[best].Take(slot, grid));
      used.insert(best);
    }
  }
  return plan;
}

bool CTeamGemBag::IsLevelMax(Id entry) {
  const GemUpTemplate* row = GetGemUpTpl(entry);
  if (!row) logerror("gemuptemplate config error!");
  return row && !row->nextgem;
}

bool CTeamGemBag::IsCombineMax(Id entry) {
  return IsLevelMax(entry) && GetGemUpTpl(entry)->compsubitem.empty();
}

bool CTeamGemBag::CheckGemCanUp(const GemRecord& gem) {
  const GemUpTemplate* row = GetGemUpTpl(gem.type);
  return row && row->nextgem && g_Hero.IsEnoughGold(row->gold) &&
         (row->subitem.empty() || CItem::GetItemCount(row->subitem[0].id) >= row->subitem[0].count);
}

bool CTeamGemBag::CheckPosGemsCanUp(int slot) const {
  return std::ranges::any_of(GetGemPosInfo(slot), [](const auto& gem) { return CheckGemCanUp(gem.second); });
}
