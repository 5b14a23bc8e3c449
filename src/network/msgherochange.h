// The main character's rebirths and dresses.
#pragma once

#include "network/message.h"

namespace MSGTYPE {
constexpr int HEROCHANGE = 161;
}

class CMsgHeroChange : public Message {
 public:
  CMsgHeroChange() : Message(MSGTYPE::HEROCHANGE) {}

  Request& QueryChange();                ///< the next rebirth
  Request& QueryChangeSkill(int place);  ///< another skill for it
  Request& QueryChangeDressLock(int dress, int part);
  Request& QueryChangeDress(int dress);  ///< puts it on, or takes it off when he wears it

  void Process(const Json& reply) override;

 private:
  void OnPartUnlocked(int dress, int part);

  enum Action {
    ACTION_INFO = 1,
    ACTION_MAIN_TRASFER_UP,
    ACTION_MAIN_CHANGESKILL,
    ACTION_MAIN_DRESSCLOSELOCK,
    ACTION_MAIN_DRESSCLOSE
  };
};

inline CMsgHeroChange g_MsgHeroChange;
