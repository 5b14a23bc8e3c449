#include "logic/serverawards.h"

#include "data/constanttemplate.h"
#include "data/template/activitylvcfg.h"
#include "data/template/openawardtemplate.h"
#include "data/template/viptemplate.h"
#include "logic/hero.h"
#include "logic/session.h"
#include "logic/welfaretabs.h"

CServerAwards g_ServerAwards;
CLEARED_AT_LOGIN(g_ServerAwards);

namespace {

bool IsAnyLvPrizeReady() {
  return std::ranges::any_of(Rows<ActivityLvCfg>(),
                             [](const ActivityLvCfg& gift) { return g_ServerAwards.IsLvPrizeReady(gift); });
}

const WelfareTab kTabs[] = {
    {WELF_TYPE::Lv, [] { return g_ServerAwards.HasLvPrizeLeft(); }, IsAnyLvPrizeReady, [] { return true; }},
    {WELF_TYPE::CheckIn, {}, [] { return g_ServerAwards.IsCheckInPrompt(); }},
    {WELF_TYPE::FortuneCat, {}, [] { return g_ServerAwards.IsGoldFree(); }},
    {WELF_TYPE::WatchStar,
     {},
     [] {
       return g_ServerAwards.AreHeartsFree() && g_Hero.heartpoint < ConstantTemplate.WELF_RECEIVE_MAX_HEART;
     }},
};

}  // namespace

void CServerAwards::SetOpenAwardFlag(int day) {
  if (day >= 1 && day <= std::ssize(openaward)) openaward[day - 1] = Taken;
}

bool CServerAwards::IsOpenAwardPrompt() const {
  return std::ranges::find(openaward, Ready) != openaward.end();
}

bool CServerAwards::IsReceiveAllAward() const {
  return !openaward.empty() && std::ranges::count(openaward, Taken) == std::ssize(openaward);
}

int CServerAwards::GetOpenDay() const {
  for (int day = int(openaward.size()); day > 0; --day)
    if (openaward[day - 1] == Taken || openaward[day - 1] == Ready) return day;
  return 0;
}

std::string CServerAwards::GetOpenAwardBubble() const {
  auto* row = OABFlag ? nullptr : Find<OpenAwardTemplate>(GetOpenDay());
  return row && row->isShow == 1 ? row->ppMsg : "";
}

int CServerAwards::GetCheckInSupplyNum(int vip) const {
  if (!checkInInfo) return 0;
  const CheckInInfo& month = *checkInInfo;
  const std::int64_t missed = std::int64_t(month.maxnum) - month.checkinnum - (month.cansign == 1);
  const std::int64_t all = VipTemplate::GetEffect(vip, VipRightsTypes::CheckIn), allowed = all - month.supply;
  return int(std::clamp<std::int64_t>(std::min(missed, allowed), 0, 31));
}

bool CServerAwards::IsLvPrizeReady(const ActivityLvCfg& gift) const {
  return !lvPrizeInfo.empty() && gift.lv <= g_Hero.GetLevel() && !IsGetLvPrize(gift.index);
}

bool CServerAwards::HasLvPrizeLeft() const {
  return std::ranges::any_of(lvPrizeInfo, [](int taken) { return taken != 1; });
}

bool CServerAwards::IsGetLvPrize(int index) const {
  return index >= 1 && index <= std::ssize(lvPrizeInfo) && lvPrizeInfo[index - 1] == 1;
}

void CServerAwards::SetFruitOpen(bool open) {
  bFruitOpen = open;
  if (open) return;
  if (!bFruitGet) score = stamina = 0;
  bFruitGet = false;
}

void CServerAwards::CountAnew() {
  areDaysOld = !IsReceiveAllAward();
  isCheckInOld = true;
}

void CServerAwards::NextDay() {
  freeCatCharge = freeHeartCharge = 0;
  if (checkInInfo) checkInInfo->cansign = 1;
  offlineTimeGet = offlineTimeLeft = 0;
  auto next = std::ranges::find(openaward, Ahead);
  if (next != openaward.end()) *next = Ready;
}
