// The runes that heroes wear.
#pragma once

#include "network/message.h"

namespace MSGTYPE {
constexpr int HERORUNE = 156;
}

class CMsgHeroRune : public Message {
 public:
  CMsgHeroRune() : Message(MSGTYPE::HERORUNE) {}

  void Process(const Json& reply) override;

  Request& CreateWear(Id hero, Id rune);
  /// What the hero wears in each of his places, 0 for nothing.
  Request& CreateAutoWear(Id hero, const std::vector<Id>& runes);
  Request& CreateRemove(Id hero, const std::vector<Id>& runes);  ///< {0} for all that he wears
  Request& CreateRecycle(const std::vector<Id>& runes);
  Request& CreateLock(Id rune);                ///< or opens the lock
  Request& CreateEnhanceUp(Id hero, Id rune);  ///< no hero, 0, for a rune that nobody wears

 private:
  enum Action {
    ACTION_BAG = 1,
    ACTION_WEAR,
    ACTION_AUTO_WEAR,
    ACTION_RECYCLE,
    ACTION_LOCK,
    ACTION_ENHANCE,
    ACTION_UPDATE,
    ACTION_REMOVE
  };
};

inline CMsgHeroRune g_MsgHeroRune;
