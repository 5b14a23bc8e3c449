// The main character's equipment: what he does with it, and what the server says of it.
#pragma once

#include "network/message.h"

namespace MSGTYPE {
constexpr int TEAMEQUIP = 134;
}

class CMsgTeamEquip : public Message {
 public:
  CMsgTeamEquip() : Message(MSGTYPE::TEAMEQUIP) {}

  // Wearing. Pieces are named by their ids.

  Request& SendEquipMsg(Id piece);
  Request& SendEquipQuickWearMsg(const std::vector<Id>& pieces);  ///< at most one for a slot

  // Raising the slot of a worn piece.

  Request& SendEquipEnhanceMsg(Id piece, int times);
  Request& SendEquipMultiEnhanceMsg();  ///< all slots at one go
  Request& SendEquipAwakeMsg(Id piece);
  /// Uses up other pieces, and items.
  Request& SendEquipAdvanceMsg(const std::vector<Id>& pieces, const std::vector<Id>& items, Id piece);

  // Getting rid of pieces.

  Request& SendDecomposeMsg(const std::vector<Id>& pieces);
  Request& SendQuickDecomposeMsg(const std::vector<int>& qualities);  ///< all that nobody wears
  Request& SendEquipSell(const std::vector<Id>& pieces);

  Request& SendGemCompoundMsg(Id gem, int count);  ///< makes so many of the next level
  Request& SendRefreshForge();
  Request& SendStartForge();

  void Process(const Json& reply) override;
  void OnNewDay() override;

 private:
  enum Action {
    ACTION_EQUIP_WEAR = 1,
    ACTION_EQUIP_ENHANCE,
    ACTION_EQUIP_AWAKE,
    ACTION_EQUIP_DECOMPOSE,
    ACTION_EQUIP_DETAIL = 8,
    ACTION_EQUIP_BAG,
    ACTION_EQUIP_ADVANCE,
    ACTION_EQUIP_POS,
    ACTION_GEM_COMPOUND = 18,
    ACTION_QUICK_DECOMPOSE,
    ACTION_QUICK_WEAR,
    ACTION_QUICK_WEAR_RETURN,
    ACTION_EQUIP_SELL,
    ACTION_FORGE_INFO = 31,
    ACTION_FORGE_REFRESH,
    ACTION_FORGE,
    ACTION_ADVANCE_INFO,
    ACTION_MULTI_ENHANCE
  };
};

inline CMsgTeamEquip g_MsgTeamEquip;
