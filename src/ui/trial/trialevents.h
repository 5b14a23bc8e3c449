// What happens to a hero while he trains: something at the beginning, after each period, and once more at the end.
#pragma once

#include <string>
#include <vector>

#include "lib/json.h"

struct DtcombatcustomsTemplate;
struct TrialRecord;

struct TrialEvent {
  std::string moment, story;
  bool isPast;
};

/// How many are due by now.
int CountTrialEvents(const TrialRecord& trial);
/// All of them, and behind them what is to be expected.
std::vector<TrialEvent> TellTrialEvents(const DtcombatcustomsTemplate& place, const TrialRecord& trial);
/// What they have brought together.
Items GetTrialFinds(const TrialRecord& trial);
