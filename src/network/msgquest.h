// Quests as they go on.
#pragma once

#include "network/message.h"

class CMsgQuest : public Message {
 public:
  CMsgQuest() : Message(MSGTYPE::QUEST) {}

  /// The player has done what only the client can see; the server counts it.
  Request& UpdateQuest(int quest);
  Request& CompleteQuest(int quest);  ///< claims what it brings

  void Process(const Json& reply) override;

 private:
  enum Action { Info = 1, Accept, Update, Complete, Refresh };
};

inline CMsgQuest g_MsgQuest;
