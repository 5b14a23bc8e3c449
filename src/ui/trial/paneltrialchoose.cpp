/*
 * Lets the player pick one of three kinds of training and hands the pick to the fight window. The
 * pick stays in chosen until OnClickComfire passes it on, so closing the window otherwise changes
 * nothing there. MissingForTraining decides what may be picked, and the fight window asks it again
 * before a start.
 */
#include "ui/trial/paneltrialchoose.h"

#include "data/datadef.h"
#include "data/gamemessage.h"
#include "data/template/dtcombatviptemplate.h"
#include "logic/hero.h"
#include "logic/welfactivitymgr.h"
#include "ui/trial/paneltrialfight.h"

namespace {

constexpr int kKinds = 3;
// Each kind owns four slots in a row, and the toggles follow them: kind 2 has its price in slot 5
// and its toggle in slot 13.
enum Control { Mark, Price, Caption, Description, OfKind, FirstToggle = kKinds * OfKind };

bool HasCard(int kind) {
  return kind == 1 ||
         g_WelfActivityMgr.IsBuyCardLeastOnce(kind == 2 ? WelfCard_Type::Week : WelfCard_Type::Month);
}

}  // namespace

// The order of the checks decides which lack is told: rank or card first, diamonds last. An
// unknown kind counts as closed.
std::string_view MissingForTraining(int kind) {
  const auto* row = Find<DtcombatvipTemplate>(kind);
  if (!row) return "DiamondLess";
  if (kind == 1 && g_Hero.viplv < row->VIP) return "VipLvLess";
  if (!HasCard(kind)) return kind == 2 ? "VipWeekCardLess" : "VipMonthCardLess";
  return g_Hero.diamond < row->diamond ? "DiamondLess" : "";
}

void CTrialChoosePanel::OpenType(int kind) {
  // Has to be set before the window shows, since Draw marks this kind.
  chosen = kind;
  UIUtility::ShowPanel("TrialChoosePanel");
}

void CTrialChoosePanel::Draw() {
  for (int kind = 1; kind <= kKinds; ++kind) {
    const auto* row = Find<DtcombatvipTemplate>(kind);
    if (!row) continue;
    const int first = (kind - 1) * OfKind;
    m_wnd[first + Mark]->active = kind == chosen;
    m_wnd[first + Price]->active = kind > 1;
    if (kind > 1)
      m_wnd[first + Price]->text = GameMessage(Format("TrialStageTypeCost%d", kind), row->diamond);
    m_wnd[first + Price]->color = HasCard(kind) ? Hex(0x00ff00) : Hex(0xff0000);
    m_wnd[first + Description]->text = GameMessage("TrialStageTypeDes", row->time) +
                                       (kind > 1 ? "\n" + GameMessage("TrialStageTypeDesEx", row->drop) : "");
    m_wnd[FirstToggle + kind - 1]->on = kind == chosen;
    m_wnd[FirstToggle + kind - 1]->locked = !HasCard(kind);
  }
}

void CTrialChoosePanel::OnToggelIndex(int kind) {
  if (!m_wnd || kind == chosen) return;
  const std::string_view missing = MissingForTraining(kind);
  if (missing.empty()) chosen = kind;
  else Tell(missing);
  // Drawn after a refusal too, which puts the toggles back to the kind that still holds.
  Draw();
}

void CTrialChoosePanel::OnClickComfire() {
  g_PanelTrialFight.SetChooseStageType(chosen);
  OnClickClose();
}
