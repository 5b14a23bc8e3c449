/*
 * Answers questions about stage activities, follows dialogue from line to line and picks a loading
 * tip, reading the tables on each call.
 */
#include "data/stagetables.h"

#include "data/template/loadingtemplate.h"
#include "host/scripthelp.h"

namespace Template {

int GetStageActivityTypeByStageID(int stage) {
  // The first kind that lists the stage wins; 0 means that none does.
  for (auto& kind : Rows<StageActivityTemplate>())
    if (std::ranges::find(kind.stageEntries, stage, &std::pair<int, int>::first) != kind.stageEntries.end())
      return kind.type;
  return 0;
}

bool IsStageActivityOpen(int level) {
  return std::ranges::any_of(Rows<StageActivityTemplate>(),
                             [&](auto& kind) { return kind.needLevel <= level; });
}

std::vector<const Story*> GetStoryTalk(int firstLine) {
  std::vector<const Story*> talk;
  for (const Story* line = Find<Story>(firstLine); line; line = Find<Story>(line->nextid)) {
    if (std::ranges::find(talk, line) != talk.end()) break;  // a table that goes in circles
    talk.push_back(line);
    // A line with an event ends the talk but is still part of it, even if nextid names another
    // line.
    if (line->event || !line->nextid) break;
  }
  return talk;
}

std::string GetLoadingInfo(std::optional<int> level) {
  auto& bands = Rows<LoadingTemplate>();
  if (bands.empty()) return {};
  // maxlv is exclusive: with bands up to 10 and 20, level 10 already takes the second. Without a
  // level no band matches, and the last one serves, as it does for levels beyond them all.
  auto band = std::ranges::find_if(bands, [&](auto& tips) { return level && tips.maxlv > *level; });
  return ScriptHelp::AnyOf((band == bands.end() ? bands.back() : *band).content);
}

}  // namespace Template
