// Quests as they go on.
#pragma once

#include "network/message.h"

namespace MSGTYPE {
constexpr int QUEST = 111;
}

class CMsgQuest : public Message {
 public:
  CMsgQuest() : Message(MSGTYPE::QUEST) {}

  /// The player has done what only the client can see; the server counts it.
  Request& UpdateQuest(int quest);
  Request& CompleteQuest(int quest);  ///< claims what it brings

  /// Claims what one of the carnival brings, or buys its pack.
  Request& QuestGetCarnivalPrize(int quest) { return Ask(CarnivalPrize, "idquest", quest); }

  void Process(const Json& reply) override;
  void OnNewDay() override;

 private:
  enum Action {
    Info = 1,
    Accept,
    Update,
    Complete,
    Refresh,
    CarnivalInfo = 16,
    CarnivalUpdate,
    CarnivalPrize
  };
};

inline CMsgQuest g_MsgQuest;
