/*
 * Keeps g_DailyActivity in step with the server: the open stages, the count per kind and the
 * cooldown. Process fills it from replies and tells the panel and the stage selection when kinds
 * change. OnNewDay clears the counts and sets isStale, which holds until one of the two replies
 * that bring the new state arrives.
 */
#include "network/msgactivitystage.h"

#include "host/panels.h"
#include "logic/dailyactivity.h"
#include "ui/daily/dailystageselect.h"
#include "ui/daily/paneldailyactivity.h"

Request& CMsgActivityStage::QueryOpenDailyStage() { return Ask(OPEN_DAILY_STAGE); }

void CMsgActivityStage::Process(const Json& reply) {
  const Json info = reply["OpenInfo"];
  switch (reply["Action"].Int()) {
    case INFO:
      g_DailyActivity.SetDailyInfo(reply["openType"], reply["stageInfo"]);
      // An empty list leaves the stages passed so far as they are.
      if (auto passed = reply["passIds"].As<std::set<int>>(); !passed.empty())
        g_DailyActivity.passed = std::move(passed);
      break;
    case UPDATE_COUNT:
      Take(reply, "challengeCount", g_DailyActivity.activityStagesCount[reply["type"].As<int>()]);
      break;
    case RESET_DAILY_STAGE:
    case OPEN_DAILY_STAGE: g_DailyActivity.isStale = false; [[fallthrough]];
    case UPDATE_DAILY_STAGE:  // may tell of a single kind
      g_DailyActivity.SetDailyInfo(info["openType"], info["stageInfo"]);
      g_DailyActivityPanel.OnKindsChanged();
      g_DailyStageSelect.OnKindsChanged();
      break;
  }
  // Runs after the switch, whatever the action was.
  Take(reply, "coolDown", g_DailyActivity.coolDown);
}

void CMsgActivityStage::OnNewDay() {
  g_DailyActivity.activityStagesCount.clear();
  g_DailyActivity.isStale = true;  // who comes later asks first
  if (UIUtility::IsPanelShowing("DailyPanel")) Ask(RESET_DAILY_STAGE);
}
