#include "logic/hero.h"
#include "logic/secretarea.h"
#include "ui/countdown.h"
#include "ui/itemcard.h"
#include "ui/secretarea/panelsecretarea.h"

void CPanelSecretAreaReward::OpenPanel(Id player) {
  curUId = player;
  UIUtility::ShowPanel("SecretAreaRewardPanel");
}

void CPanelSecretAreaReward::Draw() {
  const bool isOwn = curUId == g_Hero.uid;
  const SecretRole* role = g_SecretArea.GetOneAreaRoleData(curUId);
  const double left = isOwn  ? g_SecretArea.GetMySecretAreaLeftTime()
                      : role ? CSecretArea::LeftTime(role->secret_id, role->hang_up_time)
                             : 0;
  m_wnd[0]->text = TimeLeft::HoursOfDay.Text(left, "Time_H_M_S");
  ItemCard::ShowItems(m_wnd[1], isOwn ? g_SecretArea.GetMyData().items : g_SecretArea.otherRewards);
}
