/*
 * Runs the window of one training place, from entering its stage to taking the reward. Enter
 * starts the stage and opens the window once the stage is there; the trial's beginTime then
 * decides whether Draw shows the choice of hero, hours and kind or the running training. The
 * choices live in the members until OnStartTrial sends them to the server. While a hero trains,
 * SecondUpdate compares the events due with those shown and redraws when the numbers differ.
 * Closing the window leads back to the home stage.
 */
#include "ui/trial/paneltrialfight.h"

#include <utility>

#include "battle/fightkind.h"
#include "battle/stages/trialguajistage.h"
#include "data/constanttemplate.h"
#include "data/gamemessage.h"
#include "data/template/dtcombatcustomstemplate.h"
#include "data/template/dtcombatratetemplate.h"
#include "data/template/dtcombattemplate.h"
#include "logic/hero.h"
#include "logic/lordmgr.h"
#include "logic/trials.h"
#include "network/msgtrial.h"
#include "ui/buymore/panelstaminacomfirm.h"
#include "ui/cost.h"
#include "ui/countdown.h"
#include "ui/heropanel/panelherorelivelist.h"
#include "ui/itemcard.h"
#include "ui/lists.h"
#include "ui/main/panelmain.h"
#include "ui/trial/paneltrialchoose.h"
#include "ui/trial/trialevents.h"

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
  // Two slots are left for the hour toggles, FirstHour and the one after it.
  Clock = FirstHour + 2,
  Completed,
  Events,
  Rewards,
  BtnGetReward
};
enum EventControl { Moment, Story };
const Color kPast = Hex(0x46e6fe), kPlain = Hex(0xffffff);

// The choice counts from 1. If the list is too short the result is 0 hours, for which OnStartTrial
// finds no hearts and does nothing.
int HoursOf(int choice) {
  const auto& hours = ConstantTemplate.TrialFightHour;
  return choice <= std::ssize(hours) ? hours[std::size_t(choice - 1)] : 0;
}

int HeartsFor(int hours) {
  const auto* rate = FindBy<&DtcombatrateTemplate::type>(hours);
  return rate ? rate->heart : 0;
}

/// "x 1", or "x(1~2)" where chance decides.
std::string FragmentsFor(int hours) {
  // Several rows for the same hours mean that chance decides; the first two give the range. Rows
  // with 1 and 2 read "x(1~2)", a single row with 3 reads "x 3".
  const auto rates = FindAll<&DtcombatrateTemplate::type>(hours);
  if (rates.empty()) return "";
  return rates.size() > 1 ? Format("x(%d~%d)", rates[0]->num, rates[1]->num) : Format("x %d", rates[0]->num);
}

void ShowItems(Ref cards, const std::vector<Id>& ids) {
  Items items;
  for (Id id : ids) items.push_back({id, 0, 0});
  ItemCard::ShowItems(cards, items);
}

// OnClose compares the address of this object to tell whether training is still the running fight,
// so there has to be just one.
const FightKind kTraining{.comeBack = {"ChallengePanel", "TrialPanel"}, .givesWay = true};

}  // namespace

void CPanelTrialFight::Enter(int wanted) {
  StageManager.StartStage(std::make_shared<CTrialGuajiStage>(wanted), kTraining, wanted, [=, this] {
    // Set only when the stage has started, and before the window shows, because Draw finds place
    // and trial by it.
    stage = wanted;
    UIUtility::GetPanelSceneObject("MainPanel")->active = true;
    UIUtility::ShowPanel("TrialFightPanel");
  });
}

// Resets the choices but not stage, which Enter has just set. With shown at 0, the first drawing
// of a running training scrolls to its newest event.
void CPanelTrialFight::OnOpen(Ref) {
  hero = 0;
  length = kind = 1;
  shown = 0;
}

/// The player goes home, or to the tab that he has chosen.
void CPanelTrialFight::OnClose() {
  // If another kind of fight has already taken over, closing must not pull the player out of it.
  if (StageManager.kind != &kTraining) return;
  StageManager.EnterGuaJiStage([] {
    UIUtility::GetPanelSceneObject("MainCityPanel")->active = g_PanelMain.IsOptionWnd();
    TellFightOver(true);
  });
}

void CPanelTrialFight::Draw() {
  const auto* place = FindBy<&DtcombatcustomsTemplate::customs>(stage);
  const TrialRecord* trial = g_Trials.GetTrialByStage(stage);
  if (!place || !trial) return logerror(Format("stageinfo is nil, stageid = %d", stage));
  const bool trains = trial->beginTime > 0;
  // A hero who is no longer in the player's possession is dropped from the choice.
  if (!g_Hero.GetWarrior(hero)) hero = 0;
  m_wnd[Hearts]->text = Format("%d/%d", g_Hero.heartpoint, g_LordMgr.GetHeartLimit());
  m_wnd[Choice]->active = !trains;
  m_wnd[NoHero]->active = !hero;
  m_wnd[HaveHero]->active = hero != 0;
  m_wnd[Training]->active = trains;
  trains ? DrawTraining(*place, *trial) : DrawChoice(*place);
}

void CPanelTrialFight::DrawChoice(const DtcombatcustomsTemplate& place) {
  ShowItems(m_wnd[DropsFirst], place.drop1);
  ShowItems(m_wnd[DropsSecond], place.drop2);
  const WarriorPtr chosen = g_Hero.GetWarrior(hero);
  // The drops above show without a hero too; what follows depends on him and belongs to a choice
  // that is not yet made.
  if (!chosen) return ItemCard::SetEmpty(m_wnd[HeroCard]);
  ItemCard::SetHero(m_wnd[HeroCard], *chosen);
  const int hours = HoursOf(length);
  const auto* fragment = Find<DtcombatTemplate>(chosen->GetTypeID());
  // Not every hero has a row for fragments; without one both slots are hidden.
  m_wnd[Fragment]->active = m_wnd[FragmentCount]->active = fragment != nullptr;
  if (fragment) ItemCard::SetData(m_wnd[Fragment], fragment->fragment);
  m_wnd[FragmentCount]->text = FragmentsFor(hours);
  std::vector<Id> drops = place.drop1;
  drops.insert(drops.end(), place.drop2.begin(), place.drop2.end());
  ShowItems(m_wnd[Drops], drops);
  m_wnd[HeartCost]->text = std::to_string(HeartsFor(hours));
  m_wnd[HeartCost]->color = g_Hero.heartpoint < HeartsFor(hours) ? Hex(0xff0000) : kPlain;
  m_wnd[KindName]->text = GameMessageAt("TrialTypeName", kind);
  for (int choice : {1, 2}) {
    m_wnd[FirstHour + choice - 1]->text = GameMessage("TrialHourLabel", HoursOf(choice));
    m_wnd[FirstHour + choice - 1]->on = choice == length;
  }
}

void CPanelTrialFight::DrawTraining(const DtcombatcustomsTemplate& place, const TrialRecord& trial) {
  const bool isOver = trial.IsOver();
  m_wnd[Clock]->active = !isOver;
  m_wnd[Completed]->active = m_wnd[BtnGetReward]->enabled = isOver;
  if (!isOver)
    Countdown(m_wnd[Clock], trial.GetEndTime(), "TrialLeftTimeLabel", TimeLeft::Hours, DrawWindows);

  const std::vector<TrialEvent> events = TellTrialEvents(place, trial);
  Fill(m_wnd[Events], events, [](Ref row, const TrialEvent& event) {
    row[Moment]->color = event.isPast ? kPast : kPlain;
    row[Moment]->text = event.moment;
    row[Story]->text = event.story;
  });
  const int due = CountTrialEvents(trial);
  // Scrolls only when the number has changed, so a redraw for another reason does not move the
  // list under the reader. It comes after Fill, when the newest row exists.
  if (std::exchange(shown, due) != due) ScrollToNewest(m_wnd[Events]);
  ItemCard::ShowItems(m_wnd[Rewards], GetTrialFinds(trial));
}

void CPanelTrialFight::SecondUpdate(double) {
  const TrialRecord* trial = g_Trials.GetTrialByStage(stage);
  // The end of the training counts as one more event, so it brings a redraw too.
  if (m_wnd && trial && CountTrialEvents(*trial) != shown) Draw();
}

void CPanelTrialFight::OnClickHero(int slot) {
  const TrialRecord* trial = g_Trials.GetTrialByStage(stage);
  if (!m_wnd || !trial || slot != 1) return;
  // A training hero cannot be exchanged; once he is done, the player is told to fetch the reward
  // first.
  if (trial->beginTime > 0) {
    if (trial->IsOver()) Tell("TrialUnReceived");
    return;
  }
  auto heroes = [] { return g_Trials.GetTrialChooseWarriors(); };
  if (heroes().empty()) return Tell("TrialNoWarriorUse");
  // The list gets the function and not its result, so it can ask again for the heroes who may go.
  g_HeroReliveListPanel.OnOpenTrial(heroes, [this](Id chosen) {
    hero = chosen;
    DrawWindows();
  });
}

void CPanelTrialFight::OnToggleCheckRoot(int chosen) {
  // Despite its name in the header, the argument is the number of the choice and not the hours.
  length = std::clamp(chosen, 1, 2);
  Draw();
}

void CPanelTrialFight::OnClickChoose() { g_TrialChoosePanel.OpenType(kind); }

void CPanelTrialFight::SetChooseStageType(int chosen) {
  kind = chosen;
  DrawWindows();
}

void CPanelTrialFight::OnStartTrial() {
  ONCE();
  const int hours = HoursOf(length), hearts = HeartsFor(hours);
  // The kind is tested here again: kind 1 is preset without a test, and diamonds may have been
  // spent since the choice. Hearts are tested last, because lacking them leads to an offer to get
  // more.
  if (!m_wnd || !g_Hero.GetWarrior(hero) || !MissingForTraining(kind).empty() || !hearts) return;
  if (g_Hero.heartpoint < hearts) return g_PanelStaminaComfirm.Open(CPanelStaminaComfirm::LordHeart);
  ::Ask(GameMessage("TrialHeartCost", hearts, hours, GameMessageAt("TrialTypeName", kind)), [=, this] {
    // The hours are those named in the question; kind, stage and hero are read when the player
    // agrees. The hero is cleared only after the request has succeeded.
    g_MsgTrial.RequestTrialChallenge(kind, stage, hours, hero).Then(m_wnd, [this] { hero = 0; });
  });
}

void CPanelTrialFight::OnClickGetReward() {
  ONCE();
  const TrialRecord* trial = g_Trials.GetTrialByStage(stage);
  if (m_wnd && trial && trial->beginTime > 0 && trial->IsOver()) g_MsgTrial.RequestTrialGetReward(stage);
}
