#include "ui/levelup/panelfightinc.h"

#include <cmath>

#include "logic/hero.h"
#include "network/told.h"
#include "ui/lists.h"
#include "ui/main/panelmain.h"

namespace {

enum Control { Digits, Change, Effect };
enum ColumnControl { Digit };

constexpr int kEffect = 23103140;
constexpr double kRollTime = 1;

std::int64_t PlayerPower() { return static_cast<std::int64_t>(g_Hero.GeMainBattle()); }

/// The digit at a column counted from the right.
int DigitAt(std::int64_t value, int column) {
  for (; column > 0; --column) value /= 10;
  return static_cast<int>(value % 10);
}

}  // namespace

void GLShowFightInc(std::int64_t before, std::int64_t now) {
  if (before == now || (g_PanelMain && g_PanelMain.toldpower == now)) return;
  g_PanelFightInc.Open(before, now);
  g_PanelMain.toldpower = now;
}

Request& TellPowerChange(Request& request) {
  static Told<std::int64_t> power;
  return power.Follow(request, PlayerPower, GLShowFightInc);
}

void CPanelFightInc::Open(std::int64_t before, std::int64_t now) {
  this->before = std::max<std::int64_t>(before, 0);
  this->now = std::max<std::int64_t>(now, 0);
  UIUtility::ShowPanel("FightPowerIncreasePanel");
}

void CPanelFightInc::OnOpen(Ref wnd) {
  digits = wnd[Digits];
  change = wnd[Change];
  OnReopen();
}

/// A change that comes while another one shows starts it again.
void CPanelFightInc::OnReopen() {
  change->active = false;
  std::string old = std::to_string(before);
  old.insert(0, std::to_string(std::max(before, now)).size() - old.size(), '0');
  Fill(digits, old, [](Ref column, char digit) {  // until it rolls
    column->tweens.clear();
    column->value = digit - '0';
    column[Digit]->text = digit;
  });
  ScriptHelp::StopAllCoroutines(m_wnd);
  ScriptHelp::StartCoroutine(m_wnd,
                             {0.2, [this] { Roll(); }, 2.0, [this] { PanelLogic::OnClickClose(m_wnd); }});
}

void CPanelFightInc::Roll() {
  bool loss = now < before;
  change["Add"]->active = !loss;
  change["Reduce"]->active = loss;
  change[loss ? "ReduceValue" : "AddValue"]->text = std::to_string(std::abs(now - before));
  change->active = true;
  UIEffect::PlayAt(kEffect, m_wnd[Effect]);

  int count =
      static_cast<int>(std::ranges::count(digits->children, true, [](Ref column) { return column->active; }));
  for (int index = 0; index < count; ++index) {
    int place = count - 1 - index;
    int turns = place < 2 ? 2 : 0;  // the last two columns spin
    Ref column = digits->children[index];
    column->Move(
        {Tween::Value, glm::vec3(column->value), glm::vec3(DigitAt(now, place) + 10 * turns), kRollTime});
  }
}

/// Its digits turn: one leaves upwards, the next comes from below.
void CPanelFightInc::Update(double) {
  constexpr float kHigh = 40;
  for (Ref column : digits->children) {
    if (!column->active) continue;
    const double digit = std::round(column->value), turned = column->value - digit;
    column[Digit]->text = std::to_string(int(digit) % 10);
    column[Digit]->position.y = kHigh * float(turned);
    column[Digit]->alpha = 1 - float(std::abs(turned));
  }
}
