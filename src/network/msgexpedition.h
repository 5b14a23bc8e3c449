// The expedition.
#pragma once

#include "network/message.h"

namespace MSGTYPE {
constexpr int EXPEDITION = 130;
}

class CMsgExpedition : public Message {
 public:
  CMsgExpedition() : Message(MSGTYPE::EXPEDITION) {}

  Request& RequestInfo();  ///< how the run stands
  /// The main team fights at the next gate, at difficulty 1 to 3.
  Request& Enter(int difficulty);
  Request& SendBattleResult(bool won);
  Request& Retry();  ///< a new run

  Request& OpenBox();  ///< the chest that the stars have reached, or the one in hand once more
  Request& CloseBox();
  Request& ChooseBuffs(const std::vector<int>& buffs);  ///< of the next choice, from 1

  /// The report opens with the answer. A raid that goes on has been told who chooses the bonuses.
  Request& Raid(std::optional<bool> choosesBuffs = {});
  Request& BuyRaidBox(int reward);
  Request& BuyRaidBoxes();  ///< all of them

  void Process(const Json& reply) override;

 private:
  enum Action {
    INFO = 1,
    ENTER = 3,
    BATTLE_LOST,
    BATTLE_WIN,
    OPEN_BOX = 7,
    CLOSE_BOX = 9,
    RETRY,
    RAID,
    FIGHT,
    BUFF,
    RAID_BOX
  };
};

inline CMsgExpedition g_MsgExpedition;
