// Clubs.
#pragma once

#include "network/fightmessage.h"

class CMsgClub : public FightMessage {
 public:
  CMsgClub() : FightMessage(MSGTYPE::CLUB) {}

  void RequestClubGuajiSummary();  ///< what a fight in the club dungeon has brought

  void Process(const Json& reply) override;

 private:
  enum Action { INFOOFME = 3, CLUB_GUAJI_SUMMARY = 86 };
};

inline CMsgClub g_MsgClub;
