/*
 * Tracks the quests of a seven-day event and what has been claimed of them. Records from the
 * server fill the counts, kept by type and limit with one place for each day, and the claims. From
 * both follows which quests are finished, and the number of those is in turn the progress of the
 * achievements. The day set by SetDay limits which finished quests count.
 */
#include "logic/carnival.h"

#include <algorithm>

#include "data/template/questtemplate.h"
#include "data/template/seven_quest.h"
#include "lib/clock.h"
#include "host/scripthelp.h"
#include "logic/stages.h"

CCarnival g_Carnival;
CLEARED_AT_LOGIN(g_Carnival);

namespace {

constexpr int kDays = 7, kPack = 79, kAchievement = 80, kPackButton = 2;

// Rows outside days 1 to 7 are steps of the overall achievement and belong to no day's tabs.
bool IsAchievement(const seven_quest& quest) { return quest.days == 0 || quest.days > kDays; }
bool IsOfDay(const seven_quest& quest) { return !IsAchievement(quest) && quest.shielding != 1; }

}  // namespace

// Stored as a moment of server time, so the time left shrinks without further updates.
void CCarnival::SetCarnivalTime(double secondsLeft) { end = Time.GetServerTime() + secondsLeft; }

double CCarnival::GetCarnivalTotalTime() const { return std::max(end - Time.GetServerTime(), 0.0); }

void CCarnival::SetDay(int day) {
  if (day < 0) logerror(Format("error day[%d]", day));
  // Day 9 stays 9 in realDay but becomes 7 in carnivalDay; a negative day is logged and counts as
  // 0.
  realDay = std::max(day, 0);
  carnivalDay = std::min(realDay, kDays);
}

void CCarnival::UpdateCarnivalItem(const CarnivalProgressRecord& record) {
  // Achievements may come without counts, as their progress is worked out here; their claims must
  // still be taken in.
  if (record.times.empty() && record.type != kAchievement) return;
  auto& known = times[{record.type, record.limit}];
  // Never shrinks: a record with 3 counts replaces the first three of five and leaves the other
  // two.
  known.resize(std::max(known.size(), record.times.size()));
  std::ranges::copy(record.times, known.begin());
  claimed.insert(record.isget.begin(), record.isget.end());
  for (const seven_quest& quest : Rows<seven_quest>()) {
    if (quest.type != record.type || quest.limit != record.limit || !IsOfDay(quest)) continue;
    // Counts and claims must be stored before this loop, which reads both. A pack is finished once
    // it is claimed, other quests once they are reached. Nothing is taken out of `finished` here,
    // so a quest stays in it even if its progress falls back later.
    if (quest.type == kPack ? claimed.contains(quest.id) : IsReached(quest)) finished.insert(quest.id);
  }
}

void CCarnival::SetClaimed(int quest) {
  auto* row = Find<seven_quest>(quest);
  // Quests with the pack button are not marked here; their claims come with the `isget` of a
  // record.
  if (row && row->button != kPackButton) claimed.insert(quest);
}

std::vector<CCarnival::Quests> CCarnival::GetCarnivalActivity(int day) const {
  std::map<int, Quests> byType;
  for (const seven_quest& quest : Rows<seven_quest>())
    if (quest.days == day && IsOfDay(quest)) byType[quest.type].push_back(&quest);
  std::vector<Quests> tabs;
  for (auto& [type, quests] : byType) {
    std::ranges::sort(quests, {},
                      [](const seven_quest* quest) { return std::pair(quest->typeEntry, quest->id); });
    tabs.push_back(std::move(quests));
  }
  // Each tab has at least one quest, so front() is valid. Tabs with equal typeEntry keep the order
  // of their types, which the map gave them.
  std::ranges::stable_sort(tabs, {}, [](const Quests& tab) { return tab.front()->typeEntry; });
  return tabs;
}

CCarnival::Quests CCarnival::Achievements() const {
  Quests steps;
  for (const seven_quest& quest : Rows<seven_quest>())
    if (IsAchievement(quest) && quest.type == kAchievement) steps.push_back(&quest);
  std::ranges::sort(steps, {},
                    [](const seven_quest* quest) { return std::pair(quest->typeEntry, quest->id); });
  return steps;
}

int CCarnival::Progress(const seven_quest& quest) const {
  if (IsAchievement(quest)) return GetCarnivalFinishedCounts();
  auto counts = times.find({quest.type, quest.limit});
  // Days count from 1: day 3 reads place 2, and gives 0 if only two counts are known.
  if (counts == times.end() || quest.days > std::ssize(counts->second)) return 0;
  return counts->second[std::size_t(quest.days - 1)];
}

bool CCarnival::IsReached(const seven_quest& quest) const {
  const int progress = Progress(quest);
  // For this type `times` is handed over as the boss stage to check, and the counted progress is
  // ignored.
  if (quest.type == QUEST_TYPE::QUEST_BOSS_THREE_STARS) return g_Stages.IsBossStagePerfect(quest.times);
  // Progress is a rank here, where less is better and 0 means none: with `times` 100, rank 80 is
  // enough and 120 is not.
  if (quest.type == QUEST_TYPE::QUEST_ARENA) return progress > 0 && progress <= quest.times;
  return progress >= quest.times;
}

bool CCarnival::IsClaimed(const seven_quest& quest) const { return claimed.contains(quest.id); }

bool CCarnival::IsClaimable(const seven_quest& quest) const {
  return !IsClaimed(quest) && quest.button != kPackButton && IsReached(quest);
}

bool CCarnival::IsAnyClaimable(int day) const {
  // Achievements are left out, so day 0 always gives false.
  return std::ranges::any_of(Rows<seven_quest>(), [&](const seven_quest& quest) {
    return quest.days == day && IsOfDay(quest) && IsClaimable(quest);
  });
}

int CCarnival::GetCarnivalFinishedCounts() const {
  return int(std::ranges::count_if(finished, [this](int id) {
    auto* quest = Find<seven_quest>(id);
    // Quests finished ahead wait for their day: on day 3, one of day 2 counts and one of day 5
    // doesn't yet.
    return quest && quest->days <= carnivalDay;
  }));
}
