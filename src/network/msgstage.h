// Main stages.
#pragma once

#include "network/message.h"

class CMsgStage : public Message {
 public:
  CMsgStage() : Message(MSGTYPE::STAGE) {}
  void Process(const Json&) override {}

  /// Sweeps the current stage so many times.
  void CreateRaid(int count);
};

inline CMsgStage g_MsgStage;
