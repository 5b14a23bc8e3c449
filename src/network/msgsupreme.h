// The supreme lottery. The server begins and ends it, and tells everybody who has won something.
#pragma once

#include "network/message.h"

namespace MSGTYPE {
constexpr int SUPREME = 163;
}

class CMsgSupreme : public Message {
 public:
  CMsgSupreme() : Message(MSGTYPE::SUPREME) {}

  /// The answer names the cell to which the marker goes.
  Request& RequestTurnOne(int board) { return Ask(PLAY_ONE, "type", board); }
  Request& RequestGetGiftBox(int pos) { return Ask(GET_GIFT_BOX, "pos", pos); }
  Request& RequestLogInfo() { return Ask(NOTICE_LOG); }

  void Process(const Json& reply) override;
  void OnNewDay() override;

 private:
  enum Action {
    PLAY_ONE = 1,
    PLAY_INFO,
    GET_GIFT_BOX,
    ACTIVITY_OPEN = 5,
    ACTIVITY_CLOSE,
    NOTICE_PLAY,
    NOTICE_GIFT,
    NOTICE_LOG,
    CHARGE_PLAYS,
    MONTH_RESET
  };
};

inline CMsgSupreme g_MsgSupreme;
