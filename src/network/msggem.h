// Gems: set into equipment, taken out and raised there.
#pragma once

#include "logic/teamgembag.h"
#include "network/message.h"

namespace MSGTYPE {
constexpr int GEM = 146;
}

class CMsgGem : public Message {
 public:
  CMsgGem() : Message(MSGTYPE::GEM) {}

  Request& QuestWear(const std::vector<GemMove>& moves);
  Request& QuestOff(Id gem);
  /// Uses up these loose gems; what is missing is paid with diamonds if the player wants that.
  Request& QuestLevelUp(Id gem, const std::vector<Id>& others, bool isDiamond);

  void Process(const Json& reply) override;

 private:
  enum Action {
    ACTION_GEM_WEAR_NEW = 1,
    ACTION_GEM_OFF_NEW,
    ACTION_GEM_UP_EXP_NEW,
    ACTION_GEM_BAG_NEW = 6,
    ACTION_GEM_BAG_DETAIL_NEW
  };
};

inline CMsgGem g_MsgGem;
