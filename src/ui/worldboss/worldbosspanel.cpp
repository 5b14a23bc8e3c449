#include "ui/worldboss/worldbosspanel.h"

#include "data/constanttemplate.h"
#include "data/gamemessage.h"
#include "lib/text.h"
#include "logic/worldboss.h"
#include "network/msgworldboss.h"
#include "ui/cost.h"
#include "ui/countdown.h"
#include "ui/main/destinations.h"
#include "ui/models.h"
#include "ui/worldboss/worldbosssummarypanel.h"

namespace {

const Destination kWay("WorldBoss Link57", {FromLevel(ConstantTemplate.WorldBossOpenLv, "heroLevelOpen")},
                       [] { g_WorldBossPanel.Enter(); });

enum Control {
  LevelLabel = 1,
  Blood,
  BloodPercent,
  Model,
  StateLine,
  Inspire = 7,
  Rank = 9,
  BtnFight,
  BtnClear,
  Cooldown = 13,
  ClearPrice,
  AutoMark,
  AutoOn,
  AutoOff
};

constexpr Id kModel = 1290101;
constexpr double kBetweenFights = 30;

Cost ClearCost() { return Cost().Diamonds(ConstantTemplate.WorldBossCountDownDiamond).Else("DiamondLess"); }

void ShowState(Ref line) {
  if (WorldBossMgr.IsOpen() && !WorldBossMgr.remaining.IsOver())
    return Countdown(line, WorldBossMgr.remaining, "worldbossRemainTime", TimeLeft::Minutes.Resting());
  StopCountdown(line);
  line->text = WorldBossMgr.IsOpen()       ? GameMessage("worldbossRemainTime", 0, 0)
               : !WorldBossMgr.IsHasOver() ? GameMessage("worldbossOpenTime")
               : WorldBossMgr.killer.empty()
                   ? GameMessage("ActivityTimeOver")
                   : GameMessage("worldbossKiller", WithoutMarkup(WorldBossMgr.killer));
}

}  // namespace

void CWorldBossPanel::Enter() {
  UIUtility::ShowPanel("WorldBossPanel");
  g_MsgWorldBoss.RequestWorldBossInfo();
}

void CWorldBossPanel::OnOpen(Ref) { ShowModel(m_wnd[Model], kModel); }

void CWorldBossPanel::Draw() {
  const CWorldBossMgr& boss = WorldBossMgr;
  m_wnd[LevelLabel]->text = GameMessage("PLAYER_INFO_LV", boss.lv);
  if (boss.maxHp > 0) {
    const double left = Share(boss.hp, boss.maxHp);
    m_wnd[Blood]->value = left;
    m_wnd[BloodPercent]->text = Format("%.2f%%", left * 100);
  }
  ShowState(m_wnd[StateLine]);
  m_wnd[Inspire]->text = GameMessage("worldbossInspire", boss.buff);
  m_wnd[Rank]->text =
      boss.myrank > 0 ? GameMessage("worldbossMyRank", boss.myrank) : GameMessage("worldbossNoneMyRank");

  const bool isOpen = boss.IsOpen(), waits = isOpen && !boss.cooldown.IsOver();
  m_wnd[AutoOn]->active = boss.isauto;
  m_wnd[AutoOff]->active = !boss.isauto;
  m_wnd[AutoMark]->active = isOpen && boss.isauto;
  m_wnd[BtnFight]->active = !isOpen || (!waits && !boss.isauto);
  m_wnd[BtnFight]->enabled = isOpen;
  m_wnd[BtnClear]->active = waits && !boss.isauto;
  // Rounded: the player sees the full wait first.
  if (waits) Countdown(m_wnd[Cooldown], Timer(boss.cooldown.Left() + 0.5), "Time_MM_SS", TimeLeft::Minutes);
  Show(m_wnd[ClearPrice], ClearCost());
}

void CWorldBossPanel::ComeBack() {
  WorldBossMgr.cooldown = Timer(kBetweenFights);
  if (m_wnd) g_MsgWorldBoss.RequestWorldBossInfo();
  if (WorldBossMgr.summary) g_WorldBossSummaryPanel.OpenNew();
}

void CWorldBossPanel::OnClickFight() {
  ONCE();
  if (m_wnd && WorldBossMgr.IsOpen() && WorldBossMgr.cooldown.IsOver()) g_MsgWorldBoss.RequestFight();
}

void CWorldBossPanel::OnClickCountDown() {
  ONCE();
  if (!m_wnd || !ClearCost().Pay()) return;
  g_MsgWorldBoss.RequestClearCD().Then([] { Tell("worldbossClearCD"); });
}

void CWorldBossPanel::OnClickAutoFight() { UIUtility::ShowPanel("WorldBossAutoFightPanel"); }
void CWorldBossPanel::OnClickOpenInspire() { UIUtility::ShowPanel("WorldBossInspirePanel"); }

void CWorldBossPanel::OnClickOpenReward() {
  ONCE();
  g_MsgWorldBoss.SendReqRankList().ThenShow(m_wnd, [] { UIUtility::ShowPanel("WorldBossRewardPanel"); });
}
