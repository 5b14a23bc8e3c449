// The wheel that turns for diamonds and gives more of them. Each turn costs more than the one before.
#include "data/constanttemplate.h"
#include "data/gamemessage.h"
#include "data/itemtables.h"
#include "data/template/diamondwheeltemplate.h"
#include "data/uihelper.h"
#include "lib/text.h"
#include "logic/diamondwheel.h"
#include "logic/hero.h"
#include "logic/rewards.h"
#include "logic/welfactivitymgr.h"
#include "network/msgfestival.h"
#include "network/wait.h"
#include "ui/cost.h"
#include "ui/lists.h"
#include "ui/notice/paneldynamic.h"
#include "ui/page.h"
#include "ui/welfare/welfarepage.h"

namespace {

const WelfarePage kPage(8, "DiamondWheelPage", {WELF_TYPE::DiamondTurn});

enum Control { TurnsLeft, Price, Best, Wins };

/// A higher VIP level would bring more of them.
void TellNoTurns() {
  const auto& levels = ConstantTemplate.WheelVip;
  auto next = std::ranges::lower_bound(levels, g_Hero.viplv);
  MessageBoxPanel::ShowMessage(next == levels.end() ? GameMessage("NoTimes")
                                                    : GameMessage("MoreTimes", *next + 1));
}

Cost TurnCost() {
  const DiamondWheelTemplate* turn = g_DiamondWheel.NextTurn();
  return Cost()
      .Diamonds(turn ? turn->diamond : 0)
      .Rule([turn] { return turn && g_DiamondWheel.TurnsLeft() > 0; })
      .Else(TellNoTurns);
}

void ShowWin(Ref row, const WheelWin& win) {
  auto* item = win.prize.empty() ? nullptr : Template::GetItemTemplate(win.prize[0].id);
  row[0]->text = item ? GameMessage("TURNTABLE_LOG", WithoutMarkup(win.name)) +
                            UIHelper::GetQualityColorEx(item->quality) + std::to_string(win.prize[0].count) +
                            item->name + "[-]"
                      : "";
}

}  // namespace

class CDiamondWheelPage : public Page {
 public:
  void Draw() override;
  void OnClose() override { Rest(); }
  bool CanLeave() const override { return !turning; }
  void Update(double) override;

  void TurntableRun();
  CALLS(CDiamondWheelPage, TurntableRun)

 private:
  void TurntableDone(Ref from, const DiamondWheelTemplate& turn, int sector);
  void ShowPrize();
  void Rest();

  Wait turning;
};
CDiamondWheelPage g_DiamondWheelPage;

void CDiamondWheelPage::Draw() {
  ShowEventEnd(m_wnd["EndsIn"], ActivityType::DiamondTurntable);
  if (turning) return;
  Fill(m_wnd[Wins], g_DiamondWheel.wins, ShowWin);
  const DiamondWheelTemplate* turn = g_DiamondWheel.NextTurn();
  if (!turn || turn->wheel.empty()) return;
  m_wnd[TurnsLeft]->text = GameMessage("LeftTimes", g_DiamondWheel.TurnsLeft());
  m_wnd[Price]->text = GameMessage("DiamondNums", turn->diamond);
  m_wnd[Best]->text = GameMessage(
      "DiamondNums", std::ranges::max(turn->wheel, {}, &DiamondWheelTemplate::Sector::diamond).diamond);
  m_wnd["TweenArrow"]->StopTweens(true);
  Fill(m_wnd["Sectors"], turn->wheel, [](Ref sector, const DiamondWheelTemplate::Sector& prize) {
    sector["LblNum"]->text = std::to_string(prize.diamond);
    sector["Icon"]->texture = prize.icon;
  });
}

/// However a turn ends, also by a refusal or with the event, the wheel is then ready for the next one.
void CDiamondWheelPage::Update(double) {
  if (g_Rewards.HasKept() && g_WelfActivityMgr.GetEventTime(ActivityType::DiamondTurntable) <= 0) Rest();
  Ref cover = m_wnd["Turning"];
  const bool hasEnded = cover->active && !turning;
  cover->active = bool(turning);
  if (hasEnded) Draw();
}

void CDiamondWheelPage::TurntableRun() {
  ONCE(turning);
  if (!m_wnd || !TurnCost().Pay()) return;
  g_Rewards.NoteBalances();
  // The server tells of the next turn before it answers.
  g_MsgFestival.QuestDiamondWheel().Then(
      [this, from = m_wnd, turn = g_DiamondWheel.NextTurn()](const Json& reply) {
        TurntableDone(from, *turn, reply["pos"].As<int>());
      });
}

/// Whoever has left meanwhile reads at once what he has won.
void CDiamondWheelPage::TurntableDone(Ref from, const DiamondWheelTemplate& turn, int sector) {
  constexpr double kTurning = 5.2, kRest = 0.5;
  constexpr float kWholeTurns = 8 * 360, kSector = 45;
  if (sector < 1 || sector > std::ssize(turn.wheel)) return turning.Last(kRest);
  g_Rewards.Keep({{ShopMoneyType::Diamond, turn.wheel[std::size_t(sector - 1)].diamond, 0}});
  if (!from) return ShowPrize();
  turning.Last(kTurning + kRest);
  DrawWindows();
  const glm::vec3 end(0, 0, -kWholeTurns - kSector * (float(sector) - 0.5f));
  m_wnd["TweenArrow"]->Move({.what = Tween::Rotation, .to = end, .seconds = 5});
  ScriptHelp::StartCoroutine(m_wnd, {kTurning, [this] { ShowPrize(); }});
}

void CDiamondWheelPage::ShowPrize() {
  if (!g_Rewards.HasKept()) return;
  g_PanelDynamic.CheckRuning();  // what was held back so as not to tell before the arrow does
  g_Rewards.ShowKept();
  DrawWindows();
}

/// At once: the event is over, or the window closes.
void CDiamondWheelPage::Rest() {
  m_wnd["TweenArrow"]->StopTweens();
  turning.End();
  ShowPrize();
}
