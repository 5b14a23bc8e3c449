// The main character's wings.
#pragma once

#include "network/msgplayerattr.h"

class CMsgWing : public Message {
 public:
  CMsgWing() : Message(MSGTYPE::ATTR, {WING_INFO, WING_UPGRADE, WING_UNLOCK, WING_WEAR, WING_STARUP}) {}

  Request& RequestWingUpgrade(const Items& materials);  ///< feeds the wings with them
  Request& RequestWingUnlock(int kind);
  Request& RequestWingStar(int kind);
  Request& WearWing(int kind);

  void Process(const Json& reply) override;

 private:
  enum Action { WING_INFO = 10, WING_UPGRADE, WING_UNLOCK, WING_WEAR, WING_STARUP = 31 };
};

inline CMsgWing g_MsgWing;
