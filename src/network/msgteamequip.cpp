#include "network/msgteamequip.h"

#include "logic/hero.h"
#include "logic/teamequipbag.h"
#include "ui/prompt/promptmgr.h"

void CMsgTeamEquip::Process(const Json& reply) {
  auto ids = [&](const char* key) { return reply[key].As<std::vector<Id>>(); };
  switch (reply["Action"].Int()) {
    case ACTION_EQUIP_BAG:
      if (std::vector<CTeamEquip> all; Read(reply["TeamEquipInfo"], all)) g_TeamEquipBag.InitBag(all);
      break;
    case ACTION_EQUIP_DETAIL:
      if (Json piece = reply["TeamEquipDetail"]) g_TeamEquipBag.UpdateBag(piece.As<CTeamEquip>());
      break;
    case ACTION_QUICK_WEAR_RETURN: g_TeamEquipBag.MultUpdateBag(ids("OldTeamEquip"), ids("NewTeamEquip")); break;
    case ACTION_EQUIP_DECOMPOSE:
    case ACTION_QUICK_DECOMPOSE:
    case ACTION_EQUIP_SELL: g_TeamEquipBag.Delete(ids("ids")); break;
    case ACTION_EQUIP_ADVANCE: g_TeamEquipBag.Delete(ids("equipids")); break;
    case ACTION_EQUIP_POS: g_Hero.SetEquipPosInfo(reply["teamequip"]); break;
    case ACTION_ADVANCE_INFO: g_Hero.SetEquipAdvanceInfo(reply["EquipInfo"]); break;
    default: return;
  }
  PromptMgr::FreshPrompt("BagPanel", {PromptType::Smelt, PromptType::SmeltTwo});
  PromptMgr::FreshPrompt("HousePanel", {PromptType::BagUse});
  PromptMgr::FreshPrompt("EquipPanel", {PromptType::OneKeyEquip, PromptType::OneKeyEnhance});
}
