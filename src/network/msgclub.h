// Clubs.
#pragma once

#include "network/message.h"

class CMsgClub : public Message {
 public:
  CMsgClub() : Message(MSGTYPE::CLUB) {}

  Request& RequestClubGuajiSummary();  ///< what a fight in the club dungeon has brought

  void Process(const Json& reply) override;

 private:
  enum Action { INFOOFME = 3, CLUB_STAGE_SUMMARY = 38, CLUB_GUAJI_SUMMARY = 86 };
};

inline CMsgClub g_MsgClub;
