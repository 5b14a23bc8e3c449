#include "ui/trial/paneltrialfight.h"

#include <cmath>

#include "battle/fightkind.h"
#include "battle/stages/trialguajistage.h"
#include "data/constanttemplate.h"
#include "data/gamemessage.h"
#include "data/itemtables.h"
#include "data/template/dtcombatcustomstemplate.h"
#include "data/template/dtcombateventtemplate.h"
#include "data/template/dtcombatratetemplate.h"
#include "data/template/dtcombattemplate.h"
#include "data/warriortables.h"
#include "lib/clock.h"
#include "logic/hero.h"
#include "logic/lordmgr.h"
#include "logic/rewards.h"
#include "logic/trials.h"
#include "network/msgwarrior.h"
#include "ui/buymore/panelstaminacomfirm.h"
#include "ui/cost.h"
#include "ui/countdown.h"
#include "ui/heropanel/panelherorelivelist.h"
#include "ui/itemcard.h"
#include "ui/lists.h"
#include "ui/main/panelmain.h"
#include "ui/trial/paneltrialchoose.h"

namespace {

enum Control {
  Hearts,
  HeroCard = 2,
  NoHero = 4,
  HaveHero,
  Training,
  Choice,
  DropsFirst,
  DropsSecond,
  Drops,
  Fragment,
  FragmentCount,
  HeartCost,
  KindName,
  FirstHour,
  Clock = FirstHour + 2,
  Completed,
  Events,
  Rewards,
  BtnGetReward
};
enum EventControl { Moment, Story };
const Color kPast = Hex(0x46e6fe), kPlain = Hex(0xffffff);

int HeartsFor(int hours) {
  const auto* rate = FindBy<&DtcombatrateTemplate::type>(hours);
  return rate ? rate->heart : 0;
}

/// "x 1", or "x(1~2)" where chance decides.
std::string FragmentsFor(int hours) {
  const auto rates = FindAll<&DtcombatrateTemplate::type>(hours);
  if (rates.empty()) return "";
  return rates.size() > 1 ? Format("x(%d~%d)", rates[0]->num, rates[1]->num) : Format("x %d", rates[0]->num);
}

void ShowItems(Ref cards, const std::vector<Id>& ids) {
  Items items;
  for (Id id : ids) items.push_back({id, 0, 0});
  ItemCard::ShowItems(cards, items);
}

std::string ClockText(double time) {
  const std::tm at = ScriptHelp::LocalTime(time);
  return Format("%02d:%02d:%02d", at.tm_hour, at.tm_min, at.tm_sec);
}

double Period(const TrialRecord& trial) {
  auto minutes = ConstantTemplate.TrialFrequency.find(trial.triType);
  return minutes == ConstantTemplate.TrialFrequency.end() ? 0 : minutes->second * 60.0;
}

bool IsOver(const TrialRecord& trial) { return trial.GetEndTime() <= Time.GetServerTime(); }

/// Events that are due: one at the beginning and one after each period. The end counts as one more.
int EventsOf(const TrialRecord& trial) {
  constexpr double kMost = 1000;  // however long the server says that it lasts
  const double passed = std::min(Time.GetServerTime(), trial.GetEndTime()) - trial.beginTime;
  if (trial.beginTime <= 0 || Period(trial) <= 0) return 0;
  return int(std::min(std::floor(std::max(passed, 0.0) / Period(trial)) + 1 + IsOver(trial), kMost));
}

template <class List>
auto At(const List& list, int position) {
  using T = typename List::value_type;
  return position >= 0 && position < std::ssize(list) ? list[std::size_t(position)] : T{};
}

std::string TextOf(const Item& reward) {
  const ItemTemplate* item = Template::GetItemTemplate(reward.id);
  if (!item) return "";
  return (ConstantTemplate.IsSoulID(reward.id) ? GameMessage("TrialSoulTitle", item->name) : item->name) +
         "*" + std::to_string(reward.count);
}

std::string Tell(const DtcombatcustomsTemplate& place, const TrialRecord& trial, int number) {
  const TrialStageRecord& told = g_Trials.GetTrialStageData();
  const auto* event = Find<DtcombateventTemplate>(At(told.textDes, number));
  if (!event) return "";
  const auto* card = Template::GetWarriorCardTemplate(At(place.eventid, At(told.warriorDes, number) - 1));
  const std::string reward = TextOf(At(told.reward, number)), who = card ? card->name : "";
  switch (event->eventtype) {
    case 2:
      return Format(event->describe, trial.triTimeType, who, reward);
    case 3:
      return Format(event->describe, who, reward);
    default:
      return Format(event->describe, reward);
  }
}

const FightKind kTraining{.comeBack = {"ChallengePanel", "TrialPanel"}};

}  // namespace

void CPanelTrialFight::Enter(int wanted) {
  StageManager.StartStage(std::make_shared<CTrialGuajiStage>(wanted), kTraining, wanted, [=, this] {
    stage = wanted;
    UIUtility::GetPanelSceneObject("MainPanel")->active = true;
    UIUtility::ShowPanel("TrialFightPanel");
  });
}

void CPanelTrialFight::OnOpen(Ref) {
  hero = 0;
  length = kind = 1;
  shown = 0;
  OnRefresh();
}

/// The player goes home, or to the tab that he has chosen.
void CPanelTrialFight::OnClose() {
  if (StageManager.kind != &kTraining) return;
  StageManager.EnterGuaJiStage([] {
    UIUtility::GetPanelSceneObject("MainCityPanel")->active = g_PanelMain.IsOptionWnd();
    TellFightOver(true);
  });
}

int CPanelTrialFight::Hours() const { return At(ConstantTemplate.TrialFightHour, length - 1); }

void CPanelTrialFight::OnRefresh() {
  if (!m_wnd) return;
  const auto* place = FindBy<&DtcombatcustomsTemplate::customs>(stage);
  const TrialRecord* trial = g_Trials.GetTrialByStage(stage);
  if (!place || !trial) return logerror(Format("stageinfo is nil, stageid = %d", stage));
  const bool trains = trial->beginTime > 0;
  if (!g_Hero.GetWarrior(hero)) hero = 0;
  m_wnd[Hearts]->text = Format("%d/%d", g_Hero.heartpoint, g_LordMgr.GetHeartLimit());
  m_wnd[Choice]->active = !trains;
  m_wnd[NoHero]->active = !hero;
  m_wnd[HaveHero]->active = hero != 0;
  m_wnd[Training]->active = trains;
  trains ? ShowTraining(*place, *trial) : ShowChoice(*place);
}

void CPanelTrialFight::ShowChoice(const DtcombatcustomsTemplate& place) {
  ShowItems(m_wnd[DropsFirst], place.drop1);
  ShowItems(m_wnd[DropsSecond], place.drop2);
  const WarriorPtr chosen = g_Hero.GetWarrior(hero);
  if (!chosen) return ItemCard::SetEmpty(m_wnd[HeroCard]);
  ItemCard::SetHero(m_wnd[HeroCard], *chosen);
  const auto* fragment = Find<DtcombatTemplate>(chosen->GetTypeID());
  m_wnd[Fragment]->active = m_wnd[FragmentCount]->active = fragment != nullptr;
  if (fragment) ItemCard::SetData(m_wnd[Fragment], fragment->fragment);
  m_wnd[FragmentCount]->text = FragmentsFor(Hours());
  std::vector<Id> drops = place.drop1;
  drops.insert(drops.end(), place.drop2.begin(), place.drop2.end());
  ShowItems(m_wnd[Drops], drops);
  m_wnd[HeartCost]->text = std::to_string(HeartsFor(Hours()));
  m_wnd[HeartCost]->color = g_Hero.heartpoint < HeartsFor(Hours()) ? Hex(0xff0000) : kPlain;
  m_wnd[KindName]->text = GameMessageAt("TrialTypeName", kind);
  for (int i = 0; i < std::min<int>(2, int(ConstantTemplate.TrialFightHour.size())); ++i) {
    m_wnd[FirstHour + i]->text = GameMessage("TrialHourLabel", At(ConstantTemplate.TrialFightHour, i));
    m_wnd[FirstHour + i]->on = length == i + 1;
  }
}

void CPanelTrialFight::ShowTraining(const DtcombatcustomsTemplate& place, const TrialRecord& trial) {
  const bool isOver = IsOver(trial);
  m_wnd[Clock]->active = !isOver;
  m_wnd[Completed]->active = m_wnd[BtnGetReward]->enabled = isOver;
  if (!isOver)
    Countdown(m_wnd[Clock], trial.GetEndTime(), "TrialLeftTimeLabel", TimeLeft::Hours,
              [this] { OnRefresh(); });

  // Behind the events comes what is to be expected.
  const bool isNew = EventsOf(trial) != shown;
  shown = EventsOf(trial);
  std::vector<int> lines;
  for (int line = 0; line <= shown; ++line) lines.push_back(line);
  Fill(m_wnd[Events], lines, [=, this, &place](Ref row, int line) {
    const TrialRecord* trial = g_Trials.GetTrialByStage(stage);
    if (!trial) return;
    const bool isPast = line < shown;
    // The last event of all comes with the end.
    const double time = trial->beginTime + Period(*trial) * (line - (isOver && line == shown - 1));
    row[Moment]->color = isPast ? kPast : kPlain;
    row[Moment]->text = isPast   ? "[" + ClockText(time) + "]"
                        : isOver ? GameMessage("TrialFinalMessage")
                                 : GameMessage("TrialNextEvetTime", ClockText(time));
    row[Story]->text = isPast ? Tell(place, *trial, line) : "";
  });
  if (isNew) m_wnd[Events]->ScrollToEnd(int(lines.size()));
  Items found = g_Trials.GetTrialStageData().reward;
  if (std::ssize(found) > shown) found.resize(std::size_t(shown));
  ItemCard::ShowItems(m_wnd[Rewards], AddedUp(found));
}

void CPanelTrialFight::SecondUpdate(double) {
  const TrialRecord* trial = g_Trials.GetTrialByStage(stage);
  if (m_wnd && trial && EventsOf(*trial) != shown) OnRefresh();
}

void CPanelTrialFight::OnClickHero(int slot) {
  const TrialRecord* trial = g_Trials.GetTrialByStage(stage);
  if (!m_wnd || !trial || slot != 1) return;
  if (trial->beginTime > 0) {
    if (IsOver(*trial)) MessageBoxPanel::ShowMessage(GameMessage("TrialUnReceived"));
    return;
  }
  auto heroes = [] { return g_Trials.GetTrialChooseWarriors(); };
  if (heroes().empty()) return MessageBoxPanel::ShowMessage(GameMessage("TrialNoWarriorUse"));
  g_HeroReliveListPanel.OnOpenTrial(heroes, [this](Id chosen) {
    hero = chosen;
    OnRefresh();
  });
}

void CPanelTrialFight::OnToggleCheckRoot(int chosen) {
  length = std::clamp(chosen, 1, 2);
  OnRefresh();
}

void CPanelTrialFight::OnClickChoose() { g_TrialChoosePanel.OpenType(kind); }

void CPanelTrialFight::SetChooseStageType(int chosen) {
  kind = chosen;
  OnRefresh();
}

void CPanelTrialFight::OnStartTrial() {
  ONCE();
  const int hours = Hours(), hearts = HeartsFor(hours);
  if (!m_wnd || !g_Hero.GetWarrior(hero) || !MissingForTraining(kind).empty() || !hearts) return;
  if (g_Hero.heartpoint < hearts) return g_PanelStaminaComfirm.Open(CPanelStaminaComfirm::LordHeart);
  ::Ask(GameMessage("TrialHeartCost", hearts, hours, GameMessageAt("TrialTypeName", kind)), [=, this] {
    g_MsgWarrior.RequestTrialChallenge(kind, stage, hours, hero).Then(m_wnd, [this] { hero = 0; });
  });
}

void CPanelTrialFight::OnClickGetReward() {
  ONCE();
  const TrialRecord* trial = g_Trials.GetTrialByStage(stage);
  if (m_wnd && trial && trial->beginTime > 0 && IsOver(*trial)) g_MsgWarrior.RequestTrialGetReward(stage);
}
