#include "ui/guaji/panelofflinereward.h"

#include "data/constanttemplate.h"
#include "data/datadef.h"
#include "data/itemtables.h"
#include "logic/hero.h"
#include "logic/idleincome.h"
#include "logic/teamequipbag.h"
#include "ui/countdown.h"

namespace {

enum Control { TimeAway, Level, Exp, Gold, Gas, Equip, SoldGold = 9, BagIsFull };

}  // namespace

void COffLineReward::OpenPanel(const Json& reply, std::optional<double> seconds) {
  Json prize = reply["ShowPrize"], sold = reply["SellGold"];
  if (!prize || !seconds || !sold) return logerror("guaji reward is error!");
  reward = {};
  reward.time = *seconds;
  reward.sellgold = sold.Int();
  for (const Item& item : prize.As<Items>()) {
    if (item.id == ConstantTemplate.HERO_EXP_ID) reward.exp = item.count;
    else if (item.id == ShopMoneyType::Gold) reward.gold = item.count;
    else if (item.id == ShopMoneyType::Gas) reward.gas = item.count;
    else if (auto* row = Template::GetItemTemplate(item.id);
             row && ConstantTemplate.IsTeamEquipID(item.id) && row->quality >= 1 && row->quality <= 4)
      reward.equip[std::size_t(row->quality - 1)] += item.count;
  }
  UIUtility::ShowPanel("OfflineRewardPanel");
}

void COffLineReward::Draw() {
  m_wnd[TimeAway]->text = TimeLeft::Hours.Text(reward.time, "Time_H_MM");
  m_wnd[Level]->text = std::to_string(g_Hero.GetLevel());
  m_wnd[Exp]->text = std::to_string(reward.exp);
  m_wnd[Gold]->text = std::to_string(reward.gold);
  m_wnd[Gas]->text = std::to_string(reward.gas);
  for (int i = 0; i < 4; ++i) m_wnd[Equip + i]->text = std::to_string(reward.equip[std::size_t(i)]);
  m_wnd[SoldGold]->text = std::to_string(reward.sellgold);
  m_wnd[BagIsFull]->active = g_TeamEquipBag.IsFull() && !g_IdleIncome.IsSellAll();
}

void COffLineReward::OnClickSet() { UIUtility::ShowPanel("GuaJiSetPanel"); }
