/*
 * Shows the guard of a place, with his model, power and reward, and sends the request to fight
 * him. OpenType stores the place before the window opens, since Draw looks everything up by it.
 */
#include "ui/trial/paneltrialinfo.h"

#include "data/template/dtcombatcustomstemplate.h"
#include "logic/trials.h"
#include "logic/warrior.h"
#include "network/msgtrial.h"
#include "network/wait.h"
#include "ui/heropanel/heroinfo.h"
#include "ui/itemcard.h"
#include "ui/models.h"

namespace {

enum Control { Model, Quality, Name, Rewards, Description = 5, Power };

}  // namespace

void CTrialInfoPanel::OpenType(int number) {
  place = number;
  UIUtility::ShowPanel("TrialInfoPanel");
}

void CTrialInfoPanel::Draw() {
  const auto* row = Find<DtcombatcustomsTemplate>(place);
  if (!row) return;
  const Warrior guard({.entry = row->guardid});
  ShowModel(m_wnd[Model], guard);
  HeroInfo::ShowName(m_wnd[Name], guard);
  m_wnd[Quality]->text = std::to_string(guard.GetQuality());
  m_wnd[Description]->text = row->desc;
  m_wnd[Power]->text = row->combat;
  ItemCard::ShowReward(m_wnd[Rewards], row->reward1);
}

/// The guards are fought in their order.
void CTrialInfoPanel::OnClickFight() {
  ONCE();
  // The stage comes from the player's progress and not from the place on display; 0 means there is
  // none to fight.
  if (const int stage = g_Trials.GetTrialCurStageId(); m_wnd && stage) g_MsgTrial.RequestTrialFight(stage);
}
