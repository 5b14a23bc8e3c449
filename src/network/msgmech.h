// Mechs that heroes wear, and what is fed to them.
#pragma once

#include "network/msgwarrior.h"

class CMsgMech : public Message {
 public:
  CMsgMech()
      : Message(MSGTYPE::WARRIOR,
                {ACTION_WARRIOR_TREASURE_INFO, ACTION_WARRIOR_TREASURE_INFOCHANGE,
                 ACTION_WARRIOR_TREASURE_ENC, ACTION_WARRIOR_TREASURE_REF, ACTION_WARRIOR_TREASURE_REC,
                 ACTION_WARRIOR_TREASURE_RECRERURN, ACTION_WARRIOR_MECHCOMBIND}) {}

  /// `hero` puts on a mech in place of another one, 0 for none.
  Request& RequestChangeMech(Id mech, Id hero, Id oldMech);
  Request& CreateTreatureEnchanceMsg(const std::vector<Id>& materials, Id mech);
  Request& CreateTreatureFineMsg(Id mech);
  Request& RequestMechRelive(Id mech, bool isPerfect);
  Request& RequestMechCombind(const std::vector<Id>& stacks);  ///< of mechs that only feed others

  void Process(const Json& reply) override;

 private:
  enum Action {
    ACTION_WARRIOR_TREASURE_INFO = 73,
    ACTION_WARRIOR_TREASURE_INFOCHANGE,
    ACTION_WARRIOR_TREASURE_ENC,
    ACTION_WARRIOR_TREASURE_REF,
    ACTION_WARRIOR_TREASURE_REC,
    ACTION_WARRIOR_TREASURE_RECRERURN,
    ACTION_WARRIOR_MECHCOMBIND = 80,
  };
};

inline CMsgMech g_MsgMech;
