#include "logic/dailyactivity.h"

#include "data/constanttemplate.h"
#include "data/template/stageactivitytemplate.h"
#include "data/template/stagetemplate.h"
#include "lib/lookup.h"
#include "logic/functionopen.h"
#include "logic/hero.h"
#include "logic/promptmgr.h"

CDailyActivity g_DailyActivity;
CLEARED_AT_LOGIN(g_DailyActivity);

namespace {

const Prompt kLeft("Daily", [] {
  return IsFunctionOpened(ConstantTemplate.DailyActivityOpenLv) &&
         std::ranges::any_of(Rows<StageActivityTemplate>(), [](const StageActivityTemplate& kind) {
           return ValueAt(g_DailyActivity.challengeCount, kind.type) > 0 &&
                  g_DailyActivity.IsDailyStageOpen(kind.type);
         });
});

}  // namespace

void CDailyActivity::SetDailyInfo(Json openType, Json stageInfo) {
  // Whatever is not plainly false is open.
  for (const auto& [kind, flag] : openType.As<std::map<int, JsonValue>>())
    openToday[kind] = !flag.is_null() && flag != false;
  for (const auto& [kind, value] : stageInfo.As<std::map<int, JsonValue>>()) {
    const Json told(value);
    if (told[0]) challengeCount[kind] = told[0].As<int>();
    if (told[1]) special[kind] = told[1].As<int>();
  }
}

bool CDailyActivity::IsInSpecialTime(int kind) const { return ValueAt(special, kind) > 0; }

bool CDailyActivity::IsDailyStageOpen(int kind) const {
  const auto* row = FindBy<&StageActivityTemplate::type>(kind);
  return row && IsFunctionOpened(row->needLevel) && special.contains(kind) &&
         (ValueAt(openToday, kind) || IsInSpecialTime(kind));
}

int CDailyActivity::CalculateHighestStage(int kind) const {
  const auto* row = FindBy<&StageActivityTemplate::type>(kind);
  int highest = 0;
  if (!row) return highest;
  for (auto [id, level] : row->stageEntries) {
    const auto* stage = Find<StageTemplate>(id);
    if (!stage || g_Hero.GetLevel() < level || !IsDailyStagePass(stage->needStageEntries)) break;
    ++highest;
  }
  return std::max(highest, 1);
}
