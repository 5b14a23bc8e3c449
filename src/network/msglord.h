// The lords whom players fight together.
#pragma once

#include "logic/warrior.h"
#include "network/message.h"

namespace MSGTYPE {
constexpr int LORD = 158;
}

class CMsgLord : public Message {
 public:
  CMsgLord() : Message(MSGTYPE::LORD) {}

  Request& RequestAllInfo();          ///< how everything stands there; the map opens with the answer
  Request& RequestOneInfo(int lord);  ///< who marches against him
  Request& RequestFight(int lord, int times, const TeamLayout& team);
  Request& RequestSpeedUp(int lord);  ///< the player's team is there at once, and he reads how it has fought
  Request& RequestTeamChange(const TeamLayout& team);

  void Process(const Json& reply) override;
  void OnSecond(double now) override;

 private:
  static void OnFought(const Json& report);

  enum Action { ALL_INFO = 1, ONE_INFO, FIGHT, BLOOD, SPEED_UP, MARCH, RELOAD, MY_MARCH, TEAM_CHANGE, TEAM };
};

inline CMsgLord g_MsgLord;
