#include "logic/trials.h"

#include <utility>

#include "data/template/dtcombatcustomstemplate.h"
#include "lib/clock.h"
#include "logic/datapool.h"
#include "logic/hero.h"
#include "logic/promptmgr.h"

namespace {

void Update(TrialRecord& trial, Json record) {
  Merge(trial, record);
  Read(record["triTyppe"], trial.triType);  // the server writes it both ways
}

/// 0 for a stage that is none of them.
int PlaceOf(int stage) {
  auto* place = FindBy<&DtcombatcustomsTemplate::customs>(stage);
  return place ? place->id : 0;
}

const Prompt kFree(PromptType::TrialStage, [] { return g_DataPool.IsTrialPrompt(); });

}  // namespace

TrialRecord* Trials::Of(int stage) {
  auto trial = trailData.find(PlaceOf(stage));
  return trial == trailData.end() ? nullptr : &trial->second;
}

void Trials::SetTrialData(Json list) {
  if (!list.IsList() && !list.IsObject()) return;
  trailData.clear();
  int place = 0;
  list.ForEach([&](std::string_view, Json record) { Update(trailData[++place], record); });
}

const TrialRecord* Trials::GetTrialData(int place) const {
  auto trial = trailData.find(place);
  return trial == trailData.end() ? nullptr : &trial->second;
}

void Trials::SetTrialStageData(Json record, int stage) {
  if (int place = PlaceOf(stage)) Update(trailData[place], record);
  Merge(trailStageData, record);
}

void Trials::UpdateTrialSuccess(int stage, int isSuccess) {
  if (TrialRecord* trial = Of(stage)) trial->isSuccess = isSuccess;
}

void Trials::SetStageOpen(int stage, int isOpen) {
  if (TrialRecord* trial = Of(stage)) trial->isOpen = isOpen;
}

void Trials::ClearTrialData(int stage) {
  if (TrialRecord* trial = Of(stage)) *trial = {.isOpen = trial->isOpen, .isSuccess = trial->isSuccess};
  trailStageData = {};
}

bool Trials::HasTrialEnded(double now) {
  const double before = std::exchange(looked, now);
  return std::ranges::any_of(trailData, [=](const auto& trial) {
    const double end = trial.second.GetEndTime();
    return before < end && end <= now;
  });
}

bool Trials::IsTrialPrompt() const {
  return std::ranges::any_of(trailData, [](const auto& entry) {
    const auto& [place, trial] = entry;
    auto* row = Find<DtcombatcustomsTemplate>(place);
    return row && trial.isOpen == 1 && trial.GetEndTime() <= Time.GetServerTime() &&
           g_Hero.GetLevel() >= row->lvlimit;
  });
}

bool Trials::IsTrialWarrior(Id hero) const {
  return std::ranges::any_of(trailData, [hero](const auto& trial) {
    const TeamLayout& sent = trial.second.layout;
    return hero > 0 && !sent.empty() && sent.front() == hero;
  });
}
