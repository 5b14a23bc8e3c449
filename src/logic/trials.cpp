#include "logic/trials.h"

#include <set>
#include <utility>

#include "data/template/dtcombatcustomstemplate.h"
#include "data/warriortables.h"
#include "lib/clock.h"
#include "lib/lookup.h"
#include "logic/hero.h"
#include "logic/promptmgr.h"

CTrials g_Trials;
CLEARED_AT_LOGIN(g_Trials);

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

const Prompt kFree("TrialStage", [] { return g_Trials.IsTrialPrompt(); });

}  // namespace

bool TrialRecord::IsOver() const { return GetEndTime() <= Time.GetServerTime(); }

TrialRecord* CTrials::Of(int stage) { return Lookup(trailData, PlaceOf(stage)); }

void CTrials::SetTrialData(Json list) {
  if (!list.IsList() && !list.IsObject()) return;
  trailData.clear();
  int place = 0;
  list.ForEach([&](std::string_view, Json record) { Update(trailData[++place], record); });
}

const TrialRecord* CTrials::GetTrialData(int place) const { return Lookup(trailData, place); }

const TrialRecord* CTrials::GetTrialByStage(int stage) const { return GetTrialData(PlaceOf(stage)); }

void CTrials::SetTrialStageData(Json record, int stage) {
  if (int place = PlaceOf(stage)) Update(trailData[place], record);
  trailStageData = record.As<TrialStageRecord>();
}

void CTrials::UpdateTrialSuccess(int stage, int isSuccess) {
  if (TrialRecord* trial = Of(stage)) trial->isSuccess = isSuccess;
}

void CTrials::SetStageOpen(int stage, int isOpen) {
  if (TrialRecord* trial = Of(stage)) trial->isOpen = isOpen;
}

void CTrials::ClearTrialData(int stage) {
  if (TrialRecord* trial = Of(stage)) *trial = {.isOpen = trial->isOpen, .isSuccess = trial->isSuccess};
  trailStageData = {};
}

bool CTrials::IsTrialPrompt() const {
  return std::ranges::any_of(trailData, [](const auto& entry) {
    const auto& [place, trial] = entry;
    auto* row = Find<DtcombatcustomsTemplate>(place);
    return row && trial.isOpen == 1 && trial.IsOver() && g_Hero.GetLevel() >= row->lvlimit;
  });
}

int CTrials::GetTrialCurStageId() const {
  for (const auto& [place, trial] : trailData)
    if (trial.isSuccess == 0)
      if (auto* row = Find<DtcombatcustomsTemplate>(place)) return row->customs;
  return 0;
}

Warriors CTrials::GetTrialChooseWarriors() const {
  std::set<Id> training;
  std::set<int> characters;  // of whom somebody trains
  for (const auto& [place, trial] : trailData) {
    training.insert(trial.layout.begin(), trial.layout.end());
    if (!trial.layout.empty()) characters.insert(Template::GetWarriorModeId(trial.layout.front()));
  }
  Warriors heroes = g_Hero.GetAllWarrior();
  auto busy = std::ranges::stable_partition(
      heroes, [&](const WarriorPtr& hero) { return !training.contains(hero->GetID()); });
  // The strongest comes first, and with him his character is taken.
  auto isTaken = [&](const WarriorPtr& hero) { return !characters.insert(hero->GetWarriorType()).second; };
  heroes.erase(std::remove_if(heroes.begin(), busy.begin(), isTaken), busy.begin());
  return heroes;
}

bool CTrials::IsTrialWarrior(Id hero) const {
  return std::ranges::any_of(trailData, [hero](const auto& trial) {
    const TeamLayout& sent = trial.second.layout;
    return hero > 0 && !sent.empty() && sent.front() == hero;
  });
}
