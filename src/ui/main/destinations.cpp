#include "ui/main/destinations.h"

#include <algorithm>
#include <map>
#include <set>

#include "data/constanttemplate.h"
#include "data/gamemessage.h"
#include "data/template/uipaneltemplate.h"
#include "host/panels.h"
#include "host/scripthelp.h"
#include "logic/channel.h"
#include "logic/clubmgr.h"
#include "logic/hero.h"
#include "ui/main/panelmain.h"
#include "ui/window.h"

namespace {

std::map<std::string_view, const Destination*>& All() {
  static std::map<std::string_view, const Destination*> all;
  return all;
}

const Destination* Find(std::string_view name) {
  auto found = All().find(name);
  if (found != All().end()) return found->second;
  logerror("nothing leads to " + std::string(name));
  return nullptr;
}

bool IsFree(const Destination& goal, bool tell) {
  return std::ranges::all_of(goal.conditions, [tell](const Condition& holds) { return holds(tell); });
}

const Destination kCity[] = {
    {"Gacha", {FromLevel(ConstantTemplate.SuperNetOpenLv)}, "GachaPanel"},
    {"Athletics", {FromLevel(ConstantTemplate.CompetitiveOpenLv)}, "AthleticsPanel"},
    {"Daily", {FromLevel(ConstantTemplate.DailyActivityOpenLv)}, "DailyPanel"},
    {"Challenge", {FromLevel(ConstantTemplate.ChallengeOpenLv)}, "ChallengePanel"},
    {"MagicSchool", {FromLevel(ConstantTemplate.MagicSchoolOpenLv)}, "MagicAcademyPanel"},
    {"Club", {FromLevel(ConstantTemplate.ClubLimitOpenLv)}, "ClubUnorganizedPanel"},
    {"MagicHelp", {When([] { return g_ClubMgr.IsJoinClub(); }, "MagicHelpJoinClub")}, "MagicHelpPanel"},
    {"Wing", {FromLevel(ConstantTemplate.WingLimit)}, "WingPanel"},
    {"Title", {FromLevel(ConstantTemplate.HeroTitleOpenLv)}, "TitlePanel"},
    {"Dress", {FromLevel(ConstantTemplate.HeroDressOpenLv)}, "DressPanel"},
    {"Welfare", {}, "WelfarePanel"},
    {"FirstCharge", {}, "FirstChargePanel"},
    {"WelfareCard", {}, "WelfareCardPanel"},
    {"Fund", {}, "FoundationPanel"},
    {"Rank", {}, "RankPanel"},
    {"SpecialShop", {}, "SpecialShopPanel"},
    {"Lottery", {}, "LotteryPanel"},
    {"SuperHero", {}, "SuperHeroPanel"},
};

const Destination kTopBar[] = {
    {"Vip", {}, "VipPanel"},
    {"Settings", {}, "SyssetPanel"},
    {"Charge",
     {When(CanChangeWindow, ""), When([] { return !IsNoChargeTeam(); }, "error_30001")},
     [] { UIUtility::SetTopPanelBeforeOpen("ChargePanel"), OpenWindow("ChargePanel"); }},
    {"BuyGold",
     {When(CanChangeWindow, "")},
     [] { UIUtility::SetTopPanelBeforeOpen("WelfarePanel"), OpenWindow("WelfarePanel"); }},
};

}  // namespace

Condition FromLevel(const int& level, std::string_view key) {
  return [&level, key = std::string(key)](bool tell) {
    if (g_Hero.GetLevel() >= level) return true;
    if (tell) MessageBoxPanel::ShowMessage(GameMessage(key, level));
    return false;
  };
}

Condition When(std::function<bool()> holds, std::string_view key) {
  return [holds = std::move(holds), key = std::string(key)](bool tell) {
    if (holds()) return true;
    if (tell && !key.empty()) MessageBoxPanel::ShowMessage(GameMessage(key));
    return false;
  };
}

Condition WhileOn(std::function<double()> secondsLeft) {
  return [secondsLeft = std::move(secondsLeft)](bool tell) {
    if (secondsLeft() > 0) return true;
    if (tell) MessageBoxPanel::Show(GameMessage("CARNIVAL_OVER"), "", MessageBoxButtonTypes::OK);
    return false;
  };
}

Arrival::Arrival(const char* window) : run([window] { OpenWindow(window); }) {}

Destination::Destination(std::string_view name, std::vector<Condition> conditions, Arrival arrival, int tab)
    : name(name), conditions(std::move(conditions)), arrival(std::move(arrival)), tab(tab) {
  All()[this->name] = this;
}

CALLABLE_FUNCTION(GoTo);
bool GoTo(std::string name, int tab) {
  const Destination* goal = Find(name);
  if (!goal || !IsFree(*goal, true)) return false;
  if (!tab) tab = goal->tab;
  if (tab && !g_PanelMain.SetToggleValue(tab)) return false;
  if (goal->arrival.run) goal->arrival.run();
  return true;
}

bool IsWayFree(std::string_view name) {
  const Destination* goal = Find(name);
  return goal && IsFree(*goal, false);
}

namespace {

std::set<std::string, std::less<>> unbuilt;  ///< windows that have opened with their title alone

}  // namespace

bool IsBuilt(std::string_view window) { return Layouts::Find(window) && !unbuilt.contains(window); }

void OpenWindow(std::string_view name, bool isTab) {
  if (!Layouts::Find(name)) {
    unbuilt.emplace(name);
    auto* row = ::Find<UIPanelTemplate>(std::string(name));
    JsonValue plain{{"title", row ? row->title : std::string(name)}, {"style", "page"}};
    if (isTab) plain.as_object()["close"] = plain.as_object()["back"] = false;
    Layouts::Put(name, plain);
  }
  UIUtility::ShowPanel(name);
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
