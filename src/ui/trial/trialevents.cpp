/*
 * Turns a trial record into the events that are due, their stories and the finds so far.
 * CountTrialEvents derives the number from the server time, and the other two functions take it as
 * their limit, so texts and finds keep in step. The stories come from lists in the stage data that
 * share one index, the event number.
 */
#include "ui/trial/trialevents.h"

#include <cmath>

#include "data/constanttemplate.h"
#include "data/gamemessage.h"
#include "data/itemtables.h"
#include "data/template/dtcombatcustomstemplate.h"
#include "data/template/dtcombateventtemplate.h"
#include "data/warriortables.h"
#include "host/scripthelp.h"
#include "lib/clock.h"
#include "lib/lookup.h"
#include "logic/rewards.h"
#include "logic/trials.h"

namespace {

double Period(const TrialRecord& trial) {
  // The table holds minutes, so 5 gives 300 seconds.
  return ValueAt(ConstantTemplate.TrialFrequency, trial.triType) * 60.0;
}

std::string ClockText(double time) {
  const std::tm at = ScriptHelp::LocalTime(time);
  return Format("%02d:%02d:%02d", at.tm_hour, at.tm_min, at.tm_sec);
}

template <class List>
auto At(const List& list, int position) {
  using T = typename List::value_type;
  // A position outside the list gives an empty value, so lists of unequal length need no further
  // checks.
  return position >= 0 && position < std::ssize(list) ? list[std::size_t(position)] : T{};
}

std::string TextOf(const Item& found) {
  const ItemTemplate* item = Template::GetItemTemplate(found.id);
  if (!item) return "";
  return (ConstantTemplate.IsSoulID(found.id) ? GameMessage("TrialSoulTitle", item->name) : item->name) +
         "*" + std::to_string(found.count);
}

std::string StoryOf(const DtcombatcustomsTemplate& place, const TrialRecord& trial, int number) {
  const TrialStageRecord& told = g_Trials.GetTrialStageData();
  const auto* event = Find<DtcombateventTemplate>(At(told.textDes, number));
  if (!event) return "";
  // Entries of warriorDes count from 1: 2 picks eventid[1], while 0 becomes -1 and yields no hero.
  // Events of type 2 then fall back to the first hero of the layout.
  Id hero = At(place.eventid, At(told.warriorDes, number) - 1);
  if (!hero && event->eventtype == 2) hero = At(trial.layout, 0);
  const auto* card = Template::GetWarriorCardTemplate(hero);
  const std::string found = TextOf(At(told.reward, number)), who = card ? card->name : "";
  switch (event->eventtype) {
    case 2: return Format(event->describe, trial.triTimeType, who, found);
    case 3: return Format(event->describe, who, found);
    default: return Format(event->describe, found);
  }
}

}  // namespace

int CountTrialEvents(const TrialRecord& trial) {
  constexpr double kMost = 1000;  // however long the server says that it lasts
  if (trial.beginTime <= 0 || Period(trial) <= 0) return 0;
  const double passed = std::min(Time.GetServerTime(), trial.GetEndTime()) - trial.beginTime;
  // With a period of 300 seconds, 700 seconds give 2 + 1 = 3 events; a finished training of 1200
  // gives 4 + 1 + 1 = 6. The cap applies before the conversion, so the number fits an int.
  return int(std::min(std::floor(std::max(passed, 0.0) / Period(trial)) + 1 + trial.IsOver(), kMost));
}

std::vector<TrialEvent> TellTrialEvents(const DtcombatcustomsTemplate& place, const TrialRecord& trial) {
  const int due = CountTrialEvents(trial);
  auto momentOf = [&](int number) { return ClockText(trial.beginTime + Period(trial) * number); };
  std::vector<TrialEvent> events;
  for (int number = 0; number < due; ++number) {
    // In that example the last event has number 5 but takes the time of number 4, 1200 seconds
    // after the start.
    const bool isEnd = trial.IsOver() && number == due - 1;  // comes with the one before
    events.push_back({"[" + momentOf(number - isEnd) + "]", StoryOf(place, trial, number), true});
  }
  events.push_back(
      {trial.IsOver() ? GameMessage("TrialFinalMessage") : GameMessage("TrialNextEvetTime", momentOf(due)),
       "", false});
  return events;
}

Items GetTrialFinds(const TrialRecord& trial) {
  Items found = g_Trials.GetTrialStageData().reward;
  // The list already holds finds of later events, so it is cut to those due before equal items are
  // added up.
  if (const int due = CountTrialEvents(trial); std::ssize(found) > due) found.resize(std::size_t(due));
  return AddedUp(found);
}
