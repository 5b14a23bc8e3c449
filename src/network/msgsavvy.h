// Training of the main character.
#pragma once

#include "network/message.h"

namespace MSGTYPE {
constexpr int SAVVY = 154;
}

class CMsgSavvy : public Message {
 public:
  CMsgSavvy() : Message(MSGTYPE::SAVVY) {}

  // A line is named by its attribute, 1 to 4.

  Request& UpperAbility(int line);  ///< pours the player's points into it
  /// An attempt to raise its potential, for items or diamonds. Protected, a failure costs no level.
  Request& UpperPotential(int line, bool isDiamond, bool isProtect);
  Request& UpperCeiling();  ///< makes the pool of points larger

  void Process(const Json& reply) override;

 private:
  enum Action {
    ACTION_INFO = 1,
    ACTION_POTENTIALTOIMPROVE,
    ACTION_UPDATEINFO,
    ACTION_CEILING,
    ACTION_ABILITYTOASCEND
  };
};

inline CMsgSavvy g_MsgSavvy;
