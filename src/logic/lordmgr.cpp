#include "logic/lordmgr.h"

#include <algorithm>

#include "data/constanttemplate.h"
#include "logic/counters.h"
#include "logic/functionopen.h"
#include "logic/hero.h"
#include "logic/promptmgr.h"

CLordMgr g_LordMgr;
CLEARED_AT_LOGIN(g_LordMgr);

namespace {

const DailyCounter kBought("buyheart_times", g_LordMgr.m_buyHeartTimes);

const Prompt kHearts(PromptType::LordRed, [] {
  return IsFunctionOpened(ConstantTemplate.LordCrusadeLv) && g_LordMgr.IsHeartMax();
});

}  // namespace

int CLordMgr::GetHeartLimit() const {
  const auto& limits = ConstantTemplate;
  if (!IsFunctionOpened(limits.LordCrusadeLv)) return 0;
  if (g_Hero.GetVipLevel() >= limits.HEART_VIP_LIMIT_LV) return limits.HEART_MAX_LIMIT;
  int levels = g_Hero.GetLevel() - limits.LordCrusadeLv;
  return std::min(limits.HEART_MIN_LIMIT + levels * limits.HEART_UP_POINT, limits.HEART_MAX_LIMIT);
}

bool CLordMgr::IsHeartMax() const { return g_Hero.heartpoint >= GetHeartLimit(); }
