// Gems: the bag of them, and what changes there.
#pragma once

#include "network/message.h"

class CMsgGem : public Message {
 public:
  CMsgGem() : Message(MSGTYPE::GEM) {}

  void Process(const Json& reply) override;

 private:
  enum Action { ACTION_GEM_BAG_NEW = 6, ACTION_GEM_BAG_DETAIL_NEW };
};

inline CMsgGem g_MsgGem;
