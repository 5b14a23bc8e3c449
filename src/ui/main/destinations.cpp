#include "ui/main/destinations.h"

#include <algorithm>
#include <map>

#include "data/constanttemplate.h"
#include "data/gamemessage.h"
#include "data/template/activitygathertemplate.h"
#include "host/panels.h"
#include "host/scripthelp.h"
#include "lib/text.h"
#include "logic/functionopen.h"
#include "logic/hero.h"
#include "logic/session.h"
#include "ui/main/panelmain.h"

namespace {

std::vector<const Destination*>& All() {
  static std::vector<const Destination*> all;
  return all;
}

bool Gone(bool) { return false; }

/// Items still name these, but the game has them no more.
const Destination kGone[] = {
    {"Link1 Link2", {FromLevel(ConstantTemplate.LOOT_IDNeedStage), Gone}},
    {"Link22", {FromGathered(3), Gone}},
    {"Link25", {FromGathered(11), Gone}},
    {"Link27", {FromGathered(6), Gone}},
    {"Link34", {When([] { return false; }, "SmashActivityIsOver")}},
    {"Link35", {FromLevel(ConstantTemplate.WorldBattle), Gone}},
};

/// They tell where something comes from, and lead nowhere.
const Destination kHints[] = {
    {"Link55", {FromLevel(ConstantTemplate.TaskOpen)}},
    {"Link67", {FromLevel(ConstantTemplate.MainWeaponOpen)}},
    {"Link100", {}, [] { Tell("HyperlinkQualityUp"); }},
};

}  // namespace

Destination::Condition FromGathered(std::size_t position) {
  return [position](bool tell) {
    auto* row = RowAt<ActivityGatherTemplate>(position);
    return !row || IsFunctionOpened(row->stage, tell);
  };
}

Destination::Condition FromLevel(const int& level, std::string_view key) {
  return [&level, key = std::string(key)](bool tell) {
    if (g_Hero.GetLevel() >= level) return true;
    if (tell) Tell(key, level);
    return false;
  };
}

Destination::Condition When(std::function<bool()> holds, std::string_view key) {
  return [holds = std::move(holds), key = std::string(key)](bool tell) {
    if (holds()) return true;
    if (tell && !key.empty()) Tell(key);
    return false;
  };
}

Destination::Condition WhileOn(std::function<double()> secondsLeft) {
  return [secondsLeft = std::move(secondsLeft)](bool tell) {
    if (secondsLeft() > 0) return true;
    if (tell) MessageBoxPanel::Show(GameMessage("CARNIVAL_OVER"), "", MessageBoxButtonTypes::OK);
    return false;
  };
}

Destination::Destination(std::string_view names, std::vector<Condition> conditions, Arrival arrival, int tab)
    : names(names), conditions(std::move(conditions)), arrival(std::move(arrival)), tab(tab) {
  All().push_back(this);
}

const Destination* Destination::Find(std::string_view name) {
  static const auto byName = [] {
    std::map<std::string, const Destination*, std::less<>> ways;
    for (const Destination* way : All())
      for (const std::string& called : Split(way->names, " "))
        if (!ways.emplace(called, way).second) logerror("two ways are called " + called);
    return ways;
  }();
  auto found = byName.find(name);
  return found == byName.end() ? nullptr : found->second;
}

bool Destination::IsFree(bool tell) const {
  return std::ranges::all_of(conditions, [tell](const Condition& holds) { return holds(tell); });
}

bool Destination::Go(int from) const {
  if (!IsFree(true)) return false;
  if (const int first = tab ? tab : from; first && !g_PanelMain.SetToggleValue(first)) return false;
  if (arrival.run) arrival.run();
  else if (!arrival.window.empty()) UIUtility::ShowPanel(arrival.window);
  return true;
}

CALLABLE_FUNCTION(GoTo);
bool GoTo(std::string name, int from) {
  const Destination* way = Destination::Find(name);
  if (!way) logerror("nothing leads to " + name);
  return way && way->Go(from);
}

bool IsWayFree(std::string_view name, bool tell) {
  const Destination* way = Destination::Find(name);
  return way && way->IsFree(tell);
}

void ShowLocks(Ref window) {
  for (Ref button : window->children) {
    ShowLocks(button);
    const std::vector<std::string> call = Split(button->call, "\"");
    Ref lock = call.size() > 1 && call[0] == "GoTo(" ? FindChild(button, "Lock") : Ref();
    if (!lock) continue;
    Ref icon = FindChild(button, "Icon");
    lock->active = (icon ? icon : button)->grey = !IsWayFree(call[1]);
  }
}

std::vector<Ref> PanelOpenOfpanelsChildFalse;
CLEARED_AT_LOGIN(PanelOpenOfpanelsChildFalse);
static std::vector<Ref> hiddenViews;

void SetPanelOpenOfpanelsChildFalse() {
  for (Ref view : PanelOpenOfpanelsChildFalse)
    if (view->active) view->active = false, hiddenViews.push_back(view);
}

void SetPanelOpenOfpanelsChildTrue() {
  for (Ref view : std::exchange(hiddenViews, {})) view->active = true;
}
