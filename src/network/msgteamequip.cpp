#include "network/msgteamequip.h"

#include "data/gamemessage.h"
#include "host/panels.h"
#include "host/scripthelp.h"
#include "logic/hero.h"
#include "logic/smelting.h"
#include "logic/teamequipbag.h"
#include "ui/bag/panelbagtips.h"
#include "ui/bag/panelsell.h"
#include "ui/bag/panelsmeltequiplist.h"
#include "ui/equip/equipchangepanel.h"
#include "ui/equip/equippanel.h"
#include "ui/equip/equiptipspanel.h"
#include "ui/equip/panelonekeystrength.h"
#include "ui/smelt/panelcombine.h"
#include "ui/smelt/panelforge.h"
#include "ui/smelt/panelrecycle.h"

namespace {

/// What the slot has gained by each piece that was used up, one after the other.
void TellExperience(Json gained) {
  Steps steps;
  gained.ForEach([&](std::string_view, Json gain) {
    if (!gain["isup"] || !gain["exp"]) return;
    const char* key = gain["isup"].Int() ? "EquipAdvance_ExpUpReward" : "EquipAdvance_ExpReward";
    steps.emplace_back(0.2);
    steps.emplace_back([text = GameMessage(key, gain["exp"].Int())] { MessageBoxPanel::ShowMessage(text); });
  });
  ScriptHelp::StartCoroutine(std::move(steps));
}

}  // namespace

void CMsgTeamEquip::SendEquipMsg(Id piece) {
  Begin(ACTION_EQUIP_WEAR).append("id", piece);
  SendMsg();
}

void CMsgTeamEquip::SendEquipQuickWearMsg(const std::vector<Id>& pieces) {
  Begin(ACTION_QUICK_WEAR).append("id", pieces);
  SendMsg();
}

void CMsgTeamEquip::SendEquipEnhanceMsg(Id piece, int times) {
  Begin(ACTION_EQUIP_ENHANCE).append("id", piece).append("times", times);
  SendMsg();
}

void CMsgTeamEquip::SendEquipMultiEnhanceMsg() {
  Begin(ACTION_MULTI_ENHANCE);
  SendMsg();
}

void CMsgTeamEquip::SendEquipAwakeMsg(Id piece) {
  Begin(ACTION_EQUIP_AWAKE).append("id", piece);
  SendMsg();
}

void CMsgTeamEquip::SendEquipAdvanceMsg(const std::vector<Id>& pieces, const std::vector<Id>& items,
                                        Id piece) {
  Begin(ACTION_EQUIP_ADVANCE).append("id", piece).append("equipids", pieces).append("subitem", items);
  SendMsg();
}

void CMsgTeamEquip::SendDecomposeMsg(const std::vector<Id>& pieces) {
  Begin(ACTION_EQUIP_DECOMPOSE).append("ids", pieces);
  SendMsg();
}

void CMsgTeamEquip::SendQuickDecomposeMsg(const std::vector<int>& qualities) {
  Begin(ACTION_QUICK_DECOMPOSE).append("qualityids", qualities);
  SendMsg();
}

void CMsgTeamEquip::SendEquipSell(const std::vector<Id>& pieces) {
  Begin(ACTION_EQUIP_SELL).append("ids", pieces);
  SendMsg();
}

void CMsgTeamEquip::SendGemCompoundMsg(Id gem, int count) {
  Begin(ACTION_GEM_COMPOUND).append("gid", gem).append("count", count);
  SendMsg();
}

void CMsgTeamEquip::SendRefreshForge() {
  Begin(ACTION_FORGE_REFRESH);
  SendMsg();
}

void CMsgTeamEquip::SendStartForge() {
  Begin(ACTION_FORGE);
  SendMsg();
}

void CMsgTeamEquip::Process(const Json& reply) {
  auto ids = [&](const char* key) { return reply[key].As<std::vector<Id>>(); };
  switch (reply["Action"].Int()) {
    case ACTION_EQUIP_BAG:
      if (std::vector<CTeamEquip> all; Read(reply["TeamEquipInfo"], all)) g_TeamEquipBag.InitBag(all);
      break;
    case ACTION_EQUIP_DETAIL:
      if (Json piece = reply["TeamEquipDetail"]) g_TeamEquipBag.UpdateBag(piece.As<CTeamEquip>());
      break;
    case ACTION_EQUIP_WEAR:
      UIUtility::HidePanel("BagEquipTipsPanel");
      g_EquipChangePanel.OnExChangeEquipReturn();
      RefreshEquipWindows();
      break;
    case ACTION_QUICK_WEAR_RETURN:
      g_TeamEquipBag.MultUpdateBag(ids("OldTeamEquip"), ids("NewTeamEquip"));
      g_EquipPanel.OnAutoEquipReturn();
      break;
    case ACTION_EQUIP_ENHANCE:
      g_EquipTipsPanel.OnEquipEnhanceReturn();
      RefreshEquipWindows();
      break;
    case ACTION_MULTI_ENHANCE:
      g_PanelAutoStrength.OnConfirmBack();
      RefreshEquipWindows();
      break;
    case ACTION_EQUIP_DECOMPOSE:
    case ACTION_QUICK_DECOMPOSE:
      g_TeamEquipBag.Delete(ids("ids"));
      g_BagEquipRecyclePanel.OnClickRecycleReturn();
      g_SmeltequipListPanel.OnClickRecycleReturn();
      break;
    case ACTION_EQUIP_SELL:
      g_TeamEquipBag.Delete(ids("ids"));
      g_PanelSell.OnMsgReturn();
      g_BagEquipTips.OnSellBack();
      break;
    case ACTION_GEM_COMPOUND: g_PanelCombine.OnGemCompoundReturn(); break;
    case ACTION_EQUIP_ADVANCE:
      g_TeamEquipBag.Delete(ids("equipids"));
      TellExperience(reply["ExpInfo"]);
      g_EquipTipsPanel.OnAdvanceBack();
      RefreshEquipWindows();
      break;
    case ACTION_EQUIP_POS: g_Hero.SetEquipPosInfo(reply["teamequip"]); break;
    case ACTION_ADVANCE_INFO: g_Hero.SetEquipAdvanceInfo(reply["EquipInfo"]); break;
    case ACTION_FORGE_INFO:
      if (Json offer = reply["info"]) g_Smelting.offer = offer.As<ForgeOffer>();
      else logerror("ForgeInfo by server is nil");
      return g_ForgePanel.RefreshPanel();
  }
  UpdateEquipPrompt();
}

void CMsgTeamEquip::OnNewDay() {
  if (g_Smelting.offer) g_Smelting.offer->times = 0;
  UpdatePlayerInfo();
}

void UpdateEquipPrompt() {
  PushMsgEndEvent(MsgEndEventType::UpdateEquipPrompt, UpdatePlayerInfo);
}
