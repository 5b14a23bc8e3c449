#include "network/msgguaji.h"

#include "battle/stagemanager.h"
#include "logic/datapool.h"
#include "logic/guaji.h"
#include "logic/hero.h"
#include "logic/promptmgr.h"
#include "network/msgstage.h"

void CMsgGuaJi::Process(const Json& reply) {
  switch (reply["Action"].Int()) {
    case ACTION_INFO_BASE:
      Take(reply["Info"], "stageid", g_Hero.idStage);
      g_DataPool.fightteamidx = 1;
      g_GuaJi.BreakStagePrize = reply["BreakStagePrize"].As<std::set<int>>();
      if (!StageManager) g_MsgStage.EnterIdleStage();
      break;
    case ACTION_GUAJISTAGE_AWARD:
      if (Json type = reply["type"]) g_GuaJi.BreakStagePrize.insert(type.As<int>());
      break;
    default: return;
  }
  PromptMgr::FreshPrompt("GuaJiPanel", {PromptType::StageGift});
}
