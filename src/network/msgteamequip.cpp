#include "network/msgteamequip.h"

#include "data/gamemessage.h"
#include "logic/hero.h"
#include "logic/smelting.h"
#include "logic/teamequipbag.h"
#include "ui/levelup/panelfightinc.h"
#include "ui/tips/panelrewardtips.h"

namespace {

/// What a slot has gained by each piece that was used up, one after the other.
void TellExperience(Json gained) {
  std::vector<std::string> texts;
  gained.ForEach([&](std::string_view, Json gain) {
    if (!gain["isup"] || !gain["exp"]) return;
    const char* key = gain["isup"].Int() ? "EquipAdvance_ExpUpReward" : "EquipAdvance_ExpReward";
    texts.push_back(GameMessage(key, gain["exp"].Int()));
  });
  TellInTurn(texts);
}

}  // namespace

Request& CMsgTeamEquip::SendEquipMsg(Id piece) {
  return TellPowerChange(Ask(ACTION_EQUIP_WEAR, "id", piece));
}

Request& CMsgTeamEquip::SendEquipQuickWearMsg(const std::vector<Id>& pieces) {
  return TellPowerChange(Ask(ACTION_QUICK_WEAR, "id", pieces)).AnsweredBy(ACTION_QUICK_WEAR_RETURN);
}

Request& CMsgTeamEquip::SendEquipEnhanceMsg(Id piece, int times) {
  return TellPowerChange(Ask(ACTION_EQUIP_ENHANCE, "id", piece, "times", times));
}

Request& CMsgTeamEquip::SendEquipMultiEnhanceMsg() { return TellPowerChange(Ask(ACTION_MULTI_ENHANCE)); }

Request& CMsgTeamEquip::SendEquipAwakeMsg(Id piece) { return Ask(ACTION_EQUIP_AWAKE, "id", piece); }

Request& CMsgTeamEquip::SendEquipAdvanceMsg(const std::vector<Id>& pieces, const std::vector<Id>& items,
                                            Id piece) {
  return TellPowerChange(Ask(ACTION_EQUIP_ADVANCE, "id", piece, "equipids", pieces, "subitem", items));
}

Request& CMsgTeamEquip::SendDecomposeMsg(const std::vector<Id>& pieces) {
  return Ask(ACTION_EQUIP_DECOMPOSE, "ids", pieces);
}

Request& CMsgTeamEquip::SendQuickDecomposeMsg(const std::vector<int>& qualities) {
  return Ask(ACTION_QUICK_DECOMPOSE, "qualityids", qualities);
}

Request& CMsgTeamEquip::SendEquipSell(const std::vector<Id>& pieces) {
  return Ask(ACTION_EQUIP_SELL, "ids", pieces);
}

Request& CMsgTeamEquip::SendGemCompoundMsg(Id gem, int count) {
  return Ask(ACTION_GEM_COMPOUND, "gid", gem, "count", count);
}

// A new offer answers, too.

Request& CMsgTeamEquip::SendRefreshForge() {
  return Ask(ACTION_FORGE_REFRESH).AlsoAnsweredBy(ACTION_FORGE_INFO);
}

Request& CMsgTeamEquip::SendStartForge() { return Ask(ACTION_FORGE).AlsoAnsweredBy(ACTION_FORGE_INFO); }

void CMsgTeamEquip::Process(const Json& reply) {
  auto ids = [&](const char* key) { return reply[key].As<std::vector<Id>>(); };
  switch (reply["Action"].Int()) {
    case ACTION_EQUIP_BAG:
      if (std::vector<CTeamEquip> all; Read(reply["TeamEquipInfo"], all)) g_TeamEquipBag.InitBag(all);
      break;
    case ACTION_EQUIP_DETAIL:
      if (Json piece = reply["TeamEquipDetail"]) g_TeamEquipBag.UpdateBag(piece.As<CTeamEquip>());
      break;
    case ACTION_QUICK_WEAR_RETURN:
      g_TeamEquipBag.MultUpdateBag(ids("OldTeamEquip"), ids("NewTeamEquip"));
      break;
    case ACTION_EQUIP_DECOMPOSE:
    case ACTION_QUICK_DECOMPOSE:
    case ACTION_EQUIP_SELL: g_TeamEquipBag.Delete(ids("ids")); break;
    case ACTION_EQUIP_ADVANCE:
      g_TeamEquipBag.Delete(ids("equipids"));
      TellExperience(reply["ExpInfo"]);
      break;
    case ACTION_EQUIP_POS: g_Hero.SetEquipPosInfo(reply["teamequip"]); break;
    case ACTION_ADVANCE_INFO: g_Hero.SetEquipAdvanceInfo(reply["EquipInfo"]); break;
    case ACTION_FORGE_INFO:
      if (Json offer = reply["info"]) g_Smelting.offer = offer.As<ForgeOffer>();
      else logerror("ForgeInfo by server is nil");
      break;
  }
}

void CMsgTeamEquip::OnNewDay() {
  if (g_Smelting.offer) g_Smelting.offer->times = 0;
}
