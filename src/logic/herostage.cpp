#include "logic/herostage.h"

#include <algorithm>

#include "data/constanttemplate.h"
#include "data/gamemessage.h"
#include "data/template/stagetemplate.h"
#include "data/template/warriormemoirtemplate.h"
#include "lib/lookup.h"
#include "logic/counters.h"
#include "logic/functionopen.h"
#include "logic/promptmgr.h"

CHeroStage g_HeroStage;
CLEARED_AT_LOGIN(g_HeroStage);

namespace {

constexpr int kStars = 3;

const DailyCounter kBought("memoirchall_times", g_HeroStage.m_challengeBuy);

const Prompt kPrompt("HeroStage", [] {
  return IsFunctionOpened(ConstantTemplate.HeroStage) &&
         (g_HeroStage.m_nChallengeTimes > 0 ||
          std::ranges::any_of(Rows<WarriorMemoirTemplate>(), [](const WarriorMemoirTemplate& stage) {
            return g_HeroStage.HasGift(stage.stageid);
          }));
});

auto StagesOf(int hero) { return FindAll<&WarriorMemoirTemplate::type>(hero); }

}  // namespace

void CHeroStage::Set(const std::vector<HeroStageRecord>& told) {
  for (const HeroStageRecord& record : told)
    if (record.stageid) records[record.stageid] = record;
}

HeroStageRecord CHeroStage::Of(int stage) const { return ValueAt(records, stage, {stage, 0, 0}); }

void CHeroStage::SetFlags(int stage, std::vector<int> told) {
  flags = std::move(told);
  HeroStageRecord record = Of(stage);
  record.star = std::max(record.star, int(std::ranges::count(flags, 1)));
  Set({record});
}

bool CHeroStage::IsStageOpen(int stage) const {
  const auto* row = FindBy<&WarriorMemoirTemplate::stageid>(stage);
  return row && (!row->needStageEntries || IsStagePass(row->needStageEntries));
}

bool CHeroStage::HasGift(int stage) const {
  const HeroStageRecord record = Of(stage);
  return record.star >= kStars && record.isget != 1;
}

bool CHeroStage::IsTypeOpen(int hero) const { return hero == 1 || IsTypePass(hero - 1); }

bool CHeroStage::IsTypePass(int hero) const {
  const auto stages = StagesOf(hero);
  return !stages.empty() &&
         std::ranges::all_of(stages, [this](auto* stage) { return IsStagePass(stage->stageid); });
}

bool CHeroStage::IsTypePrompt(int hero) const {
  return std::ranges::any_of(StagesOf(hero), [this](auto* stage) { return HasGift(stage->stageid); });
}

int CHeroStage::GetTypeStar(int hero) const {
  int stars = 0;
  for (auto* stage : StagesOf(hero)) stars += std::clamp(Of(stage->stageid).star, 0, kStars);
  return stars;
}

std::string CHeroStage::GetStarCondition(int id, int star) {
  const auto* stage = Find<StageTemplate>(id);
  if (!stage || star < 1 || star > std::ssize(stage->stagestars)) return "";
  constexpr int kRounds = 1, kHealth = 2, kAnyRound = 20;
  const auto [kind, value] = stage->stagestars[std::size_t(star - 1)];
  if (kind == kHealth) return GameMessage("HeroStage_StarCond2", value);
  if (kind == kRounds)
    return value < kAnyRound ? GameMessage("HeroStage_StarCond1_2", value)
                             : GameMessage("HeroStage_StarCond1_1");
  return value > 1 ? GameMessage("HeroStage_StarCond3_2", value) : GameMessage("HeroStage_StarCond3_1");
}
