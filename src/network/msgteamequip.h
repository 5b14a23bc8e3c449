// The main character's equipment: what he does with it, and what the server says of it.
#pragma once

#include "network/message.h"

class CMsgTeamEquip : public Message {
 public:
  CMsgTeamEquip() : Message(MSGTYPE::TEAMEQUIP) {}

  // Wearing. Pieces are named by their ids.

  void SendEquipMsg(Id piece);
  void SendEquipQuickWearMsg(const std::vector<Id>& pieces);  ///< at most one for a slot

  // Raising the slot of a worn piece.

  void SendEquipEnhanceMsg(Id piece, int times);
  void SendEquipMultiEnhanceMsg();  ///< all slots at one go
  void SendEquipAwakeMsg(Id piece);
  /// Uses up other pieces, and items.
  void SendEquipAdvanceMsg(const std::vector<Id>& pieces, const std::vector<Id>& items, Id piece);

  // Getting rid of pieces.

  void SendDecomposeMsg(const std::vector<Id>& pieces);
  void SendQuickDecomposeMsg(const std::vector<int>& qualities);  ///< all that nobody wears
  void SendEquipSell(const std::vector<Id>& pieces);

  void SendGemCompoundMsg(Id gem, int count);  ///< makes so many of the next level
  void SendRefreshForge();
  void SendStartForge();

  void Process(const Json& reply) override;
  void OnNewDay() override;

 private:
  enum Action {
    ACTION_EQUIP_WEAR = 1, ACTION_EQUIP_ENHANCE, ACTION_EQUIP_AWAKE, ACTION_EQUIP_DECOMPOSE,
    ACTION_EQUIP_DETAIL = 8, ACTION_EQUIP_BAG, ACTION_EQUIP_ADVANCE, ACTION_EQUIP_POS,
    ACTION_GEM_COMPOUND = 18, ACTION_QUICK_DECOMPOSE, ACTION_QUICK_WEAR, ACTION_QUICK_WEAR_RETURN,
    ACTION_EQUIP_SELL, ACTION_FORGE_INFO = 31, ACTION_FORGE_REFRESH, ACTION_FORGE, ACTION_ADVANCE_INFO,
    ACTION_MULTI_ENHANCE
  };
};

inline CMsgTeamEquip g_MsgTeamEquip;

/// Equipment, or what its slots have gained, has changed: windows and dots show it once all replies of the
/// message have been handled.
void UpdateEquipPrompt();
