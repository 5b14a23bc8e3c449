// The places where heroes train: each has a guard to beat first, and then room for one hero.
#include "data/constanttemplate.h"
#include "data/gamemessage.h"
#include "data/template/dtcombatcustomstemplate.h"
#include "data/template/stagetemplate.h"
#include "logic/functionopen.h"
#include "logic/hero.h"
#include "logic/lordmgr.h"
#include "logic/trials.h"
#include "network/msgtrial.h"
#include "network/wait.h"
#include "ui/countdown.h"
#include "ui/main/destinations.h"
#include "ui/trial/paneltrialfight.h"
#include "ui/trial/paneltrialinfo.h"
#include "ui/window.h"

namespace {

const Destination kWay("Trial", {FromLevel(ConstantTemplate.TrialOpenLv)}, "TrialPanel");

constexpr int kPlaces = 6, kHearts = kPlaces;
enum PlaceControl { Icon, Name, Lock, Fight, Add, Clock, Box };

// Derives the card's state from the record. Until the guard is beaten Lock shows, joined by Fight
// if the place is open and its level limit is met. Afterwards exactly one of Clock, Box and Add
// shows: a hero is training, a reward waits, or there is room. An idle place has to count as over,
// or Add would never appear.
void ShowPlace(Ref card, const TrialRecord& trial, const DtcombatcustomsTemplate& place) {
  const auto* stage = Find<StageTemplate>(place.customs);
  card[Icon]->texture = Warrior({.entry = place.guardid}).WarriorIcon();
  card[Name]->text = stage ? stage->title : "";
  const bool isOpen = trial.isOpen == 1, isBeaten = isOpen && trial.isSuccess == 1;
  const bool isBusy = isBeaten && !trial.IsOver();
  card[Lock]->active = !isBeaten;
  card[Fight]->active = isOpen && !isBeaten && IsFunctionOpened(place.lvlimit);
  card[Clock]->active = isBusy;
  card[Box]->active = isBeaten && !isBusy && !trial.reward.empty();
  card[Add]->active = isBeaten && !isBusy && trial.reward.empty();
  if (isBusy) Countdown(card[Clock], trial.GetEndTime(), "LeftTime", TimeLeft::Hours, DrawWindows);
}

}  // namespace

class CTrialPanel : public Window {
 public:
  void Draw() override;

  void OnClickStage(int place);
  CALLS(CTrialPanel, OnClickStage)
};

CTrialPanel g_TrialPanel;

void CTrialPanel::Draw() {
  m_wnd[kHearts]->text = Format("%d/%d", g_Hero.heartpoint, g_LordMgr.GetHeartLimit());
  // Places 1 to 6 use cards 0 to 5. Slot 6 is the heart text, so a place with a higher id is
  // skipped, as is one without a record.
  for (const DtcombatcustomsTemplate& place : Rows<DtcombatcustomsTemplate>())
    if (const TrialRecord* trial = g_Trials.GetTrialData(place.id); trial && place.id <= kPlaces)
      ShowPlace(m_wnd[place.id - 1], *trial, place);
}

void CTrialPanel::OnClickStage(int number) {
  ONCE();
  const auto* place = Find<DtcombatcustomsTemplate>(number);
  const TrialRecord* trial = g_Trials.GetTrialData(number);
  if (!place || !trial) return;
  if (trial->isOpen != 1) return Tell("TrialEntryLimit");
  if (trial->isSuccess != 1) {
    if (IsFunctionOpened(place->lvlimit, true)) g_TrialInfoPanel.OpenType(number);
    return;
  }
  // Keeps a copy of the stage number, because the call may run only after the server's reply.
  auto enter = [stage = place->customs] { g_PanelTrialFight.Enter(stage); };
  // The server knows what has happened there.
  const bool isFree = trial->IsOver() && trial->reward.empty();
  // An idle place without a reward is entered at once. In any other case the request goes first
  // and entering waits for it. The cast gives both branches the type void.
  isFree ? enter() : void(g_MsgTrial.RequestTrialOpen(place->customs).ThenShow(m_wnd, enter));
}
