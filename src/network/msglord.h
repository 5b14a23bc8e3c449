// The lords whom players fight together.
#pragma once

#include "logic/warrior.h"
#include "network/message.h"

class CMsgLord : public Message {
 public:
  CMsgLord() : Message(MSGTYPE::LORD) {}

  Request& RequestAllInfo();  ///< how everything stands there, before it is shown
  Request& RequestTeamChange(const TeamLayout& team);

  void Process(const Json& reply) override;
  void OnSecond(double now) override;

 private:
  enum Action { ALL_INFO = 1, TEAM_CHANGE = 9 };
};

inline CMsgLord g_MsgLord;
