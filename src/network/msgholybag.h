// What could be asked about holy equipment. Nobody does any more, and the server sends nothing of it.
#pragma once

#include "network/message.h"

namespace MSGTYPE {
constexpr int HOLYBAG = 108;
}

class CMsgHolyBag : public Message {
 public:
  CMsgHolyBag() : Message(MSGTYPE::HOLYBAG) {}
  void Process(const Json&) override {}

  void EquipItem(Id piece) { Ask(ACTION_HOLY_WEAR_EQUIP, "id", piece); }
  /// Gives the attribute at a position anew, for an item.
  void BaptizeItem(Id piece, int position, Id item) {
    Ask(ACTION_HOLY_DEFT, "idEquip", piece, "idItem", item, "pos", position);
  }
  void CreateTransItem(Id piece, Id item) { Ask(ACTION_HOLY_TRANSFORM, "idEquip", piece, "idItem", item); }
  void SellItem(Id piece) { Ask(ACTION_HOLY_SELL, "id", piece); }
  void CreateQuickSellMsg(Id piece) { Ask(ACTION_HOLY_QUICKSELL, "id", piece); }
  void CreateRecoverMsg(Id piece) { Ask(ACTION_HOLY_RECOVER, "idEquip", piece); }

 private:
  enum Action {
    ACTION_HOLY_WEAR_EQUIP = 1,
    ACTION_HOLY_DEFT,
    ACTION_HOLY_TRANSFORM,
    ACTION_HOLY_SELL,
    ACTION_HOLY_QUICKSELL = 8,
    ACTION_HOLY_RECOVER
  };
};
