// The main team and the reinforcements, as the server keeps them.
#pragma once

#include "logic/warrior.h"
#include "network/message.h"

namespace MSGTYPE {
constexpr int TEAM = 106;
}

/// The five layouts. The player changes the first only.
class CMsgTeam : public Message {
 public:
  CMsgTeam() : Message(MSGTYPE::TEAM) {}
  /// The server may refuse: then it is what it was before.
  Request& ChangeTeam(TeamLayout team);
  void Process(const Json& reply) override;

 private:
  enum Action { ACTION_TEAM_INFO = 1, ACTION_TEAM_UPDATE };
};

namespace MSGTYPE {
constexpr int SECONDTEAM = 155;
}

class CMsgSecondTeam : public Message {
 public:
  CMsgSecondTeam() : Message(MSGTYPE::SECONDTEAM) {}
  Request& QueryChangeTeam(const TeamLayout& team);
  void Process(const Json& reply) override;

 private:
  enum Action { ACTION_TEAM_INFO = 1, ACTION_TEAM_UPDATE };
};

inline CMsgTeam g_MsgTeam;
inline CMsgSecondTeam g_MsgSecondTeam;
