// Clubs.
#pragma once

#include "network/fightmessage.h"

class CMsgClub : public FightMessage {
 public:
  CMsgClub() : FightMessage(MSGTYPE::CLUB) {}

  void RequestClubGuajiSummary();  ///< what a fight in the club dungeon has brought

  void Process(const Json&) override {}

 private:
  enum Action { CLUB_GUAJI_SUMMARY = 86 };
};

inline CMsgClub g_MsgClub;
