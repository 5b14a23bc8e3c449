#include "ui/lord/panellordinfo.h"

#include <cmath>

#include "data/gamemessage.h"
#include "data/itemtables.h"
#include "data/modetables.h"
#include "data/template/crusadetemplate.h"
#include "lib/text.h"
#include "logic/hero.h"
#include "logic/lordmgr.h"
#include "logic/welfactivitymgr.h"
#include "network/msglord.h"
#include "ui/buymore/panelstaminacomfirm.h"
#include "ui/cost.h"
#include "ui/countdown.h"
#include "ui/itemcard.h"
#include "ui/lists.h"
#include "ui/lord/panellord.h"
#include "ui/main/destinations.h"
#include "ui/team/panelresourceteam.h"

namespace {

enum Control {
  Name,
  Health,
  MarchTime,
  Bonus,
  CostOnce,
  CostMany,
  TimeLeftLabel,
  Marches,
  Hp,
  Resists,
  Level,
  Model,
  Drops,
  Attack,
  BtnFightMany,
  SpeedUp,
  Elsewhere,
  FirstTab
};

const Destination kTeam("LordTeam", {When([] { return !g_LordMgr.CheckHasCrusade(); }, "Lord_IsFighting")},
                        [] {
                          g_ResourceTeam.Open({
                              .kind = kLordTeam,
                              .teams = {g_LordMgr.GetLordLayout()},
                              .confirm =
                                  [](const auto& teams) {
                                    g_ResourceTeam.CloseAfter(g_MsgLord.RequestTeamChange(teams[0]));
                                  },
                              .empty = "Lord_LayoutEmpty",
                          });
                        });

/// What he may drop, the best first.
Items DropsOf(const CrusadeTemplate& lord) {
  Items drops = Template::GetRewardItems(lord.stageprize, g_Hero.GetLevel());
  if (g_WelfActivityMgr.GetEventTime(ActivityType::HolidayExc) > 0)
    for (const Item& item : Template::GetRewardItems(lord.activeprizeid, g_Hero.GetLevel()))
      drops.push_back(item);
  std::ranges::stable_sort(drops, std::greater{}, [](const Item& item) {
    const auto* row = Template::GetItemTemplate(item.id);
    return row ? row->quality : 0;
  });
  for (Item& item : drops) item.count = 0;
  return drops;
}

bool IsAlive(int id) {
  const LordInfo* lord = g_LordMgr.GetOneLordInfo(id);
  return lord && lord->IsAlive();
}

int AttacksLeft(const CrusadeTemplate& lord) {
  return std::max(g_Hero.heartpoint, 0) / std::max(lord.heart, 1);
}

/// What sparing the rest of the way costs; 0 when the team is there.
int SpeedUpPrice() { return Template::GetCrusadeSpeedCost(g_LordMgr.GetMyLordFightTime()); }

}  // namespace

void CPanelLordInfo::Look(Ref map, int lord) {
  g_MsgLord.RequestOneInfo(lord).ThenShow(map, [this, lord] {
    if (!IsAlive(lord)) return;
    m_LordID = lord;
    UIUtility::ShowPanel("SuzerainInfoPanel");
  });
}

/// Nobody needs to hurry any more, nor can he fight who is dead.
void CPanelLordInfo::OnFought(int lord) {
  if (!m_wnd || lord != m_LordID) return;
  UIUtility::HidePanel("CommonTipsPanel");
  if (!IsAlive(lord)) UIUtility::HidePanel("SuzerainInfoPanel");
}

void CPanelLordInfo::OnOpen(Ref) {
  m_wnd[FirstTab]->Switch(true);
  ScrollTo(m_wnd[Marches], 0);
}

void CPanelLordInfo::Draw() {
  const LordInfo* lord = g_LordMgr.GetOneLordInfo(m_LordID);
  if (!lord) return;
  const auto& row = *Find<CrusadeTemplate>(m_LordID);
  m_wnd[Name]->text = row.name;
  m_wnd[Resists]->text = row.show;
  m_wnd[Level]->text = GameMessage("PLAYER_INFO_LV", row.lv);
  m_wnd[MarchTime]->text = TimeLeft::MinutesOfHour.Text(row.time, "Time_MM_SS");
  m_wnd[Hp]->value = lord->Health();
  m_wnd[Health]->text = Format("%d%%", std::floor(lord->Health() * 100));
  m_wnd[Bonus]->text = GameMessage(
      "Lord_BuffDes", Template::GetCrusadeBuffTemplate(m_LordID, g_LordMgr.GetFightTotleTimes(m_LordID)));
  ShowLord(m_wnd[Model], *lord);
  ItemCard::ShowItems(m_wnd[Drops], DropsOf(row));
  ShowFight();
  Fill(m_wnd[Marches], g_LordMgr.GetLordFightInfo(m_LordID), [](Ref row, const LordFightInfo& march) {
    const TimeParts left = SecondToTime(march.Left());
    row[0]->text = GameMessage("Lord_Report", WithoutMarkup(march.name), left.m, left.s);
  });
  Update(0);
}

/// One team marches at a time.
void CPanelLordInfo::ShowFight() {
  const auto& row = *Find<CrusadeTemplate>(m_LordID);
  const bool marches = g_LordMgr.CheckHasCrusade(), isHere = g_LordMgr.CheckIsMyCrusade(m_LordID);
  m_wnd[Attack]->active = !marches;
  m_wnd[SpeedUp]->active = marches && isHere;
  m_wnd[Elsewhere]->active = marches && !isHere;
  const int times = AttacksLeft(row);
  m_wnd[CostOnce]->text = std::to_string(row.heart);
  m_wnd[CostMany]->text = std::to_string(times * row.heart);
  m_wnd[BtnFightMany]->text = GameMessage("Lord_CrusadeMulti", times);
}

void CPanelLordInfo::Update(double) {
  m_wnd[TimeLeftLabel]->text =
      TimeLeft::MinutesOfHour.Text(g_LordMgr.GetMyLordFightTime(), "Lord_CrusadeWait");
  if (m_wnd[Marches]->IsActive()) m_wnd[Marches]->Refresh();
}

void CPanelLordInfo::OnClickFightOnce() {
  ONCE(asking);
  if (const auto* row = Find<CrusadeTemplate>(m_LordID)) Fight(std::min(AttacksLeft(*row), 1));
}

void CPanelLordInfo::OnClickFightMany() {
  ONCE(asking);
  if (const auto* row = Find<CrusadeTemplate>(m_LordID)) Fight(AttacksLeft(*row));
}

void CPanelLordInfo::Fight(int times) {
  if (!m_wnd || !IsAlive(m_LordID) || g_LordMgr.CheckHasCrusade()) return;
  if (times <= 0) return g_PanelStaminaComfirm.Open(CPanelStaminaComfirm::LordHeart);
  const TeamLayout& team = g_LordMgr.GetLordLayout();
  const bool hasTeam = std::ranges::any_of(team, [](Id hero) { return g_Hero.GetWarrior(hero) != nullptr; });
  if (hasTeam) g_MsgLord.RequestFight(m_LordID, times, team);
  else GoTo("LordTeam");
}

void CPanelLordInfo::OnClickSpeedUp() {
  ONCE(asking);
  if (!m_wnd || !SpeedUpPrice()) return;
  Ask(GameMessage("Lord_SpeedUpMessage", SpeedUpPrice()), [lord = m_LordID] {
    if (SpeedUpPrice() && Cost().Diamonds(SpeedUpPrice()).Pay()) g_MsgLord.RequestSpeedUp(lord);
  });
}
